#pragma once

#include "engine/ui/Selectable.h"

// Raises an event when it is tapped.
class Button : public Selectable {
public:
    enum class Answer { None, Number, Entry, Tick };

    Event<> OnClick;
    Answer AsksFor = Answer::None;  // what begins one presses it as Enter does, and is for what has opened

    void OnTap(const Pointer&) override;

    static void Describe(Kind& kind);
};
