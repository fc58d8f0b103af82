#pragma once

#include "engine/base/EnumTable.h"
#include "engine/resources/Load.h"
#include "house3d/Faces.h"
#include "house3d/HouseLook.h"

// The materials of windows in walls and roofs. The frame tells the glazing, and whether the window is selected.
struct WindowMaterials {
    Faces::MaterialPtr Pane = Load<Material>("House/pane"), Glass = Load<Material>("Materials/window");
    EnumTable<WindowLook, Faces::MaterialPtr> Frames{
        {Glass, Load<Material>("Materials/window_single"), Load<Material>("Materials/window_double"),
         Load<Material>("Materials/window_protecting"), Load<Material>("Materials/window_selected")}};
};
