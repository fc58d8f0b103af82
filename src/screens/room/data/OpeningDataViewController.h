#pragma once

#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "screens/room/PropertyViewController.h"

// The data of a window or a door: what lies behind it, and its size, which must fit on its wall.
class WindowDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/WindowDataView";
    void Initialize(RaumFenster& window) { Edit(window, {"Fenster", "Window"}); }
};

class DoorDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/DoorDataView";
    void Initialize(Tuer& door) { Edit(door, {"Tür", "Door"}); }
};

// The preset from which new windows or doors are copied.
class BauteilVorlageViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/BauteilVorlageView";
    void Initialize(RaumFenster& vorlage) { Edit(vorlage, {"Vorlage (Fenster)", "Template (Window)"}); }
    void Initialize(Tuer& vorlage) { Edit(vorlage, {"Vorlage (Tür)", "Template (Door)"}); }
};
