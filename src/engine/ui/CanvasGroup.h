#pragma once

#include "engine/scene/Scene.h"
#include "engine/ui/Rect.h"

// Sets the opacity of its object with all descendants.
class CanvasGroup : public RectPart {
public:
    Property<float> Opacity{*this, &CanvasGroup::Changed, 1.0f};

    void Join(Rect::Companions& companions) override { companions.Group = this; }
    static void Describe(Kind& kind);

private:
    void Changed() { Scene::RedrawInterface(); }
};
