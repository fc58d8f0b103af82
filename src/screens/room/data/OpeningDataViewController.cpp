#include "screens/room/data/OpeningDataViewController.h"

#include "screens/room/PropertyScreens.h"

static const PropertyScreen<WindowDataViewController, RaumFenster> WINDOW;
static const PropertyScreen<DoorDataViewController, Tuer> DOOR;
static const PropertyScreen<BauteilVorlageViewController, RaumFenster> WINDOW_PRESET{Vorlagen::Only};
static const PropertyScreen<BauteilVorlageViewController, Tuer> DOOR_PRESET{Vorlagen::Only};
