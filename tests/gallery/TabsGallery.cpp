#include "engine/resources/Palette.h"
#include "ui/screens/TabBarController.h"

// Gives the tab bar of tests/gallery/bars.xml its tabs.
class TabsGallery : public Component {
public:
    void OnCreate() override {
        const Colour white, ink = Palette<"ink">, yellow = Palette<"partly">;
        std::vector<TabButtonProperties> tabs;
        for (const char* name : {"Geometrie", "Bauteile", "Anlagen"}) {
            const std::string icon = name + std::string("_aktiv");
            tabs.push_back({name, 10 * int(tabs.size() + 1), icon, icon, ink, white, yellow, yellow});
        }
        Get<TabBarController>()->Initialize(tabs);
    }
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }
};
REGISTER_COMPONENT(TabsGallery)
