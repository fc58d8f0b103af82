#pragma once

#include <algorithm>

#include "engine/base/Colour.h"

// The name of a colour in assets/styles.xml, as used in code.
struct PaletteName {
    explicit PaletteName(const char* text);  // registers the name, so that ReadPalette() can check it

    const char* Text;
};

// A colour that is looked up by its name whenever it is read.
class PaletteColour {
public:
    constexpr explicit PaletteColour(const PaletteName& name) : m_name(&name) {}
    operator Colour() const;
    Colour WithAlpha(float alpha) const { return Colour(*this).WithAlpha(alpha); }

private:
    const PaletteName* m_name;
};

// Allows a string literal as a template argument.
template <std::size_t SIZE>
struct PaletteText {
    consteval PaletteText(const char (&text)[SIZE]) { std::copy_n(text, SIZE, Text); }

    char Text[SIZE];
};

template <PaletteText NAME>
inline const PaletteName PALETTE_NAME(NAME.Text);

// A colour of assets/styles.xml, by the name that templates and materials use too:
//     text->Color = Palette<"ink-soft">;
// All names used in code are checked when the file is read, so the log reports a wrong name at the start of the app.
template <PaletteText NAME>
inline constexpr PaletteColour Palette{PALETTE_NAME<NAME>};

// Fills NamedColours() from assets/styles.xml, at the first call only. Call this before reading NamedColours().
void ReadPalette();
