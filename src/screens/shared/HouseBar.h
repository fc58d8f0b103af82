#pragma once

#include "engine/ui/Rect.h"

class Projekt;

// The bar at the top of both capture scenes, with the name of the project. The name gets at most the width between the
// buttons.
class HouseBar : public Component {
public:
    void Show(const Projekt& project);

    void OnRectChange() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }
};
