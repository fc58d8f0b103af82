#pragma once

#include "engine/scene/Scene.h"
#include "engine/ui/Rect.h"

// Opacity of its object and all below it.
class CanvasGroup : public RectPart {
public:
    Property<float> Opacity{*this, &CanvasGroup::Changed, 1.0f};

    void Join(Rect::Companions& companions) override { companions.Group = this; }
    static void Describe(Kind& kind);

private:
    void Changed() { Scene::RedrawInterface(); }
};
