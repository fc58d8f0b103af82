#pragma once

#include "engine/ui/Text.h"

// Animates the end of a text with one, two and three dots, to show that the app is busy.
class TextAutoProgress : public Component {
public:
    void SetText(const std::string& text);

    void OnFixedStep() override;
    static void Describe(Kind& kind) { kind.Requires<Text>(); }

private:
    void Show();

    std::string m_text;
    int m_dots = 1;
    int m_steps = 0;
};

// Limits the width of the loading screen's box on a narrow screen.
class FitsLoadingBox : public Component {
public:
    void OnRectChange() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }
};

// Keeps rotating its object: the spinner of the loading screen.
class LoadingAutoRotation : public Component {
public:
    void OnFixedStep() override;
};
