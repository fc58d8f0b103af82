#pragma once

#include "engine/ui/Image.h"
#include "ui/I18nText.h"
#include "ui/controls/FieldProperty.h"

// A row of a wheel picker: the text of an entry and, at the right, its picture.
class ScrollPickerButton : public Component {
public:
    static constexpr float HEIGHT = 40;

    // Makes a row for each entry. `emptyRows` above and below let the first and the last entry reach the middle.
    static std::vector<Ref<ScrollPickerButton>> Fill(Rect& content, const PropertyList& list, int emptyRows,
                                                     std::optional<float> fontSize = {});

    float GetWidth();             // width that text and picture need
    void SetChosen(bool chosen);  // draws the entry in the middle bold

    static void Describe(Kind& kind);
};
