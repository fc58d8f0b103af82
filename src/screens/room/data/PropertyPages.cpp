// The property pages of building, storey, wall, window and door, and of the presets from which new windows and doors
// are copied.
#include "engine/ui/Button.h"
#include "model/Geschoss.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "screens/room/PropertyScreens.h"
#include "screens/room/PropertyViewController.h"
#include "screens/room/data/TypologieFilter.h"

struct BuildingDataViewController : PropertyViewController {
    static constexpr const char* View = "RaumViews/BuildingDataView";
    void Initialize(Haus& house) {
        Find<Button>("ButtonTypologie")->OnClick.Add(this, [this, &house] { TypologieFilter::Open(*this, house); });
        Edit(house, {"Gebäude", "Building"});
    }
};
static const PropertyScreen<BuildingDataViewController, Haus> BUILDING;

struct FloorDataViewController : PropertyViewController {
    static constexpr const char* View = "RaumViews/FloorDataView";
    void Initialize(Geschoss& storey) { Edit(storey, {"Etage", "Floor"}); }
};
static const PropertyScreen<FloorDataViewController, Geschoss> STOREY;

struct WallDataViewController : PropertyViewController {
    static constexpr const char* View = "RaumViews/WallDataView";
    void Initialize(Wand& wall) { Edit(wall, {"Wand", "Wall"}); }
};
static const PropertyScreen<WallDataViewController, Wand> WALL;

struct OpeningDataViewController : PropertyViewController {
    static constexpr const char* View = "RaumViews/OpeningDataView";
    void Initialize(RaumFenster& window) { Edit(window, {"Fenster", "Window"}); }
    void Initialize(Tuer& door) { Edit(door, {"Tür", "Door"}); }
};
static const PropertyScreen<OpeningDataViewController, RaumFenster> WINDOW;
static const PropertyScreen<OpeningDataViewController, Tuer> DOOR;

struct BauteilVorlageViewController : PropertyViewController {
    static constexpr const char* View = "RaumViews/BauteilVorlageView";
    void Initialize(RaumFenster& vorlage) { Edit(vorlage, {"Vorlage (Fenster)", "Template (Window)"}); }
    void Initialize(Tuer& vorlage) { Edit(vorlage, {"Vorlage (Tür)", "Template (Door)"}); }
};
static const PropertyScreen<BauteilVorlageViewController, RaumFenster> WINDOW_PRESET{Vorlagen::Only};
static const PropertyScreen<BauteilVorlageViewController, Tuer> DOOR_PRESET{Vorlagen::Only};
