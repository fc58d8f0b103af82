#pragma once

#include "engine/ui/Image.h"
#include "ui/I18nText.h"
#include "ui/controls/FieldProperty.h"

// A row of a reel: the text of an entry, and its picture at the right.
class ScrollPickerButton : public Component {
public:
    static constexpr float HEIGHT = 40;

    // Fills the content of a reel with one row an entry, between so many empty ones above and below.
    static std::vector<Ref<ScrollPickerButton>> Fill(Rect& content, const PropertyList& list, int emptyRows,
                                                     std::optional<float> fontSize = {});

    float GetWidth();             // that the row needs
    void SetChosen(bool chosen);  // stands in the middle

    static void Describe(Kind& kind);
};
