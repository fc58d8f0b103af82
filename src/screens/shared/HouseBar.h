#pragma once

#include "engine/ui/Rect.h"

class Projekt;

// The bar over a house that is being captured. It names the project; a long name shrinks between the buttons.
class HouseBar : public Component {
public:
    void Show(const Projekt& project);

    void OnRectChange() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }
};
