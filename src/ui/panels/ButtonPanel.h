#pragma once

#include "engine/ui/Button.h"
#include "ui/controls/FieldProperty.h"

// One of the buttons in a ButtonPanel.
struct PanelButtonProperties {
    std::string name;
    std::shared_ptr<Sprite> image;
    Colour imageColor;
    FieldValue value;
};

// Lines above and below mark it while it is active.
class PanelButton : public Component {
public:
    FieldValue Value;

    void SetActive(bool active);
    static void Describe(Kind& kind);
};

// Image buttons of which one is active: the choice of a roof form or a building type. Its own layout places them.
class ButtonPanel : public Component {
public:
    Event<FieldValue> OnActiveButtonChanged;  // by a tap

    void Initialize(const std::vector<PanelButtonProperties>& buttons);
    void SetValue(const FieldValue& value);  // raises nothing; without a button of that value none is active

    static void Describe(Kind& kind);

private:
    void Activate(Ref<PanelButton> button);
    void PanelButtonClicked(Ref<PanelButton> button);

    std::vector<Ref<PanelButton>> m_buttons;
    Ref<PanelButton> m_activeButton;
};
