#pragma once

#include "energy/Energiehaus.h"
#include "engine/ui/Rect.h"

// The length of each side of the house, over its wall in the picture from above. Whoever shows the house calls Show
// when the camera has arrived there, and again for another shape; only lying devices have room for labels.
class SideLabels : public Component {
public:
    void Show(Energiehaus& house);
    void Hide();
    bool IsTyping() const;  // the user, one of them

    void OnLateFrame() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    struct Label {
        Ref<Object> Shown;
        vec3 Over;  // the middle of its wall
    };
    std::vector<Label> m_labels;
};
