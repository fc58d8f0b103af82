#pragma once

#include "engine/scene/Scene.h"
#include "engine/ui/Rect.h"

// Clips what is below its object at its rect.
class Mask : public RectPart {
public:
    Property<bool> Clip{*this, &Mask::Changed, true};

    void Join(Rect::Companions& companions) override { companions.Mask = this; }
    static void Describe(Kind& kind);

private:
    void Changed() { Scene::RedrawInterface(); }
};
