#pragma once

#include "engine/ui/Button.h"

// A switch with a caption, initially off.
class BoolSelectionField : public Component {
public:
    Event<bool> OnPropertyChanged;

    void SetValue(bool value);  // raises OnPropertyChanged if the value changes
    bool Value() const { return m_value; }

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void ButtonClicked() { SetValue(!m_value); }

    bool m_value = false;
};
