#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "ui/controls/FieldProperty.h"

struct PanelButtonProperties {
    std::string name;
    std::shared_ptr<Sprite> image;
    Colour imageColor;
    FieldValue value;
};

// A button of a ButtonPanel. Its template has an "Image" for the picture, and an object "Active" that marks the active
// button.
class PanelButton : public Component {
public:
    FieldValue Value;

    void SetActive(bool active);
    static void Describe(Kind& kind);
};

// Image buttons of which one is active, for example to choose the form of a roof. A layout on the same object places
// them.
class ButtonPanel : public Component {
public:
    Event<FieldValue> OnActiveButtonChanged;  // raised only by the user's taps
    std::shared_ptr<Template> Buttons;        // the look of each button; a PanelButton unless set
    Ref<Image> Picture;                       // optional; shows the picture of the active button, too

    void Initialize(const std::vector<PanelButtonProperties>& buttons);
    void SetValue(const FieldValue& value);  // raises no event; deactivates all buttons if none has this value

    static void Describe(Kind& kind);

private:
    void Activate(Ref<PanelButton> button);
    void PanelButtonClicked(Ref<PanelButton> button);

    std::vector<Ref<PanelButton>> m_buttons;
    Ref<PanelButton> m_activeButton;
};
