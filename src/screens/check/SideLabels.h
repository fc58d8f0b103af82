#pragma once

#include "energy/Energiehaus.h"
#include "engine/ui/Rect.h"

// Labels with the length of each side of the house, over the walls seen from above. EnergyCheck calls Show when the
// camera has arrived above the house, and again for another shape. Only landscape screens have room for labels.
class SideLabels : public Component {
public:
    void Show(Energiehaus& house);
    void Hide();
    bool IsTyping() const;  // the user is entering a length

    void OnLateFrame() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    struct Label {
        Ref<Object> Shown;
        vec3 Over;  // 3D point above the middle of the wall
    };
    std::vector<Label> m_labels;
};
