#pragma once

#include "engine/ui/Rect.h"

// Hangs its content at its top, as wide as itself.
class ScrollPanel : public Component {
public:
    Ref<Rect> Content;

    void SetContentPanel(const Ref<Rect>& innerPanel);  // the content gets the height of this one
    bool Draggable() const;                             // the content is higher than the panel

    void OnStart() override;
    static void Describe(Kind& kind);
};
