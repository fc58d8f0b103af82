#pragma once

#include "engine/ui/InputField.h"

// Lets a text field grow and shrink with its text.
class InputAutoSize : public Component {
public:
    float MinHeight = 150;
    Event<float> OnHeightChanged;  // by how much

    void OnStart() override;
    void OnRectChange() override;
    static void Describe(Kind& kind);

private:
    float Wanted() const;
    void Fit();
};
