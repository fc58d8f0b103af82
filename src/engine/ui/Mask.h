#pragma once

#include "engine/scene/Scene.h"
#include "engine/ui/Rect.h"

// Clips its object with all descendants to the object's rect.
class Mask : public RectPart {
public:
    Property<bool> Clip{*this, &Mask::Changed, true};

    void Join(Rect::Companions& companions) override { companions.Mask = this; }
    static void Describe(Kind& kind);

private:
    void Changed() { Scene::RedrawInterface(); }
};
