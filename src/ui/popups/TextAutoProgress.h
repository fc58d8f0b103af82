#pragma once

#include "engine/ui/Text.h"

// Appends one, two and three dots to a text, again and again, while something is going on.
class TextAutoProgress : public Component {
public:
    void SetText(const std::string& text);

    void OnFixedStep() override;
    static void Describe(Kind& kind) { kind.Brings<Text>(); }

private:
    void Show();

    std::string m_text;
    int m_dots = 1;
    int m_steps = 0;
};

// Keeps the box of the loading screen within a narrow one.
class FitsLoadingBox : public Component {
public:
    void OnRectChange() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }
};

// Turns an object of the interface round and round.
class LoadingAutoRotation : public Component {
public:
    void OnFixedStep() override;
};
