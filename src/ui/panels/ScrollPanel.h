#pragma once

#include "engine/ui/Rect.h"

// Keeps its content at its upper edge, as wide as the panel.
class ScrollPanel : public Component {
public:
    Ref<Rect> Content;

    void SetContentPanel(const Ref<Rect>& innerPanel);  // gives the content the height of `innerPanel`
    bool Draggable() const;                             // whether the content is higher than the panel

    void OnStart() override;
    static void Describe(Kind& kind);
};
