#pragma once

#include "engine/ui/Button.h"

// A switch with its caption; off at first.
class BoolSelectionField : public Component {
public:
    Event<bool> OnPropertyChanged;

    void SetValue(bool value);  // with the event, if it changes
    bool Value() const { return m_value; }

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void ButtonClicked() { SetValue(!m_value); }

    bool m_value = false;
};
