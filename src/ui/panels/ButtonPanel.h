#pragma once

#include "engine/ui/Button.h"
#include "ui/controls/FieldProperty.h"

struct PanelButtonProperties {
    std::string name;
    std::shared_ptr<Sprite> image;
    Colour imageColor;
    FieldValue value;
};

// A button of a ButtonPanel. Lines above and below mark the active one.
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

    void Initialize(const std::vector<PanelButtonProperties>& buttons);
    void SetValue(const FieldValue& value);  // raises no event; deactivates all buttons if none has this value

    static void Describe(Kind& kind);

private:
    void Activate(Ref<PanelButton> button);
    void PanelButtonClicked(Ref<PanelButton> button);

    std::vector<Ref<PanelButton>> m_buttons;
    Ref<PanelButton> m_activeButton;
};
