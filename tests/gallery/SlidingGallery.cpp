#include "engine/resources/Load.h"
#include "screens/check/AnimatedPanel.h"
#include "ui/panels/ButtonPanel.h"

// Gives the first panel of tests/gallery/sliding.xml its buttons, and opens the second.
class SlidingGallery : public Component {
public:
    void OnCreate() override {
        const Ref<ButtonPanel> views = Below<ButtonPanel>();
        views->Initialize({{"Summary", Load<Sprite>("Icons/summary"), {}, "summary"},
                           {"Camera", Load<Sprite>("Icons/cam"), {}, "camera"}});
        views->SetValue("summary");
        Find<AnimatedPanel>("Roof")->ShowPanel(false);
    }
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }
};
REGISTER_COMPONENT(SlidingGallery)
