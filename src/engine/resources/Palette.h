#pragma once

#include <algorithm>

#include "engine/base/Colour.h"

// A name of assets/styles.xml that code uses.
struct PaletteName {
    explicit PaletteName(const char* text);  // enters it in the list of those that must be there

    const char* Text;
};

// The colour that has this name when it is needed.
class PaletteColour {
public:
    constexpr explicit PaletteColour(const PaletteName& name) : m_name(&name) {}
    operator Colour() const;
    Colour WithAlpha(float alpha) const { return Colour(*this).WithAlpha(alpha); }

private:
    const PaletteName* m_name;
};

template <std::size_t SIZE>
struct PaletteText {
    consteval PaletteText(const char (&text)[SIZE]) { std::copy_n(text, SIZE, Text); }

    char Text[SIZE];
};

template <PaletteText NAME>
inline const PaletteName PALETTE_NAME(NAME.Text);

// The colours of assets/styles.xml for code, by the names that templates and materials write:
//     text->Color = Palette<"ink-soft">;
// All names in the code are looked up when the file is read, so a wrong one is told at the start of the app.
template <PaletteText NAME>
inline constexpr PaletteColour Palette{PALETTE_NAME<NAME>};

// Reads the file if that has not been done: before names are looked up in NamedColours().
void ReadPalette();
