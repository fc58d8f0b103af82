#pragma once

#include "engine/ui/InputField.h"

// Keeps a text field on a scrolled page asleep until it is tapped, so that swipes over it scroll.
class ScrollableInputfield : public Component {
public:
    void Disable();

    void OnStart() override { Disable(); }
    void OnTap(const Pointer&) override;
    void OnDeselect() override { Disable(); }
    static void Describe(Kind& kind);
};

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
