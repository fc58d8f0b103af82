#include "house3d/PlantShapes.h"

#include "engine/resources/Load.h"

namespace {

struct PlantMaterials {
    Faces::MaterialPtr Floor = Load<Material>("Plant/floor"), Wall = Load<Material>("Plant/wall");
    Faces::MaterialPtr White = Load<Material>("Plant/white"), Grey = Load<Material>("Plant/grey");
    Faces::MaterialPtr Dark = Load<Material>("Plant/dark"), Light = Load<Material>("Plant/light");
    Faces::MaterialPtr Red = Load<Material>("Plant/red"), Blue = Load<Material>("Plant/blue");
    Faces::MaterialPtr Yellow = Load<Material>("Plant/yellow");
};

}

void DrawPlant(HouseParts& parts) {
    const PlantMaterials materials;
    const auto &white = materials.White, &grey = materials.Grey, &dark = materials.Dark;
    constexpr float FLOOR = PlanShape::GROUND_FLOOR, STOREY = PlanShape::STOREY;

    Faces& room = parts[HousePart::PlantRoom];
    room.AddBox({-11, FLOOR - 0.4f, -19.2f}, {27.2f, 0.4f, 26}, materials.Floor, "b");
    room.AddBox({14.4f, FLOOR, -19.2f}, {0.4f, STOREY, 26}, materials.Wall, "b");
    room.AddBox({-11, FLOOR, -19.6f}, {27.2f, STOREY, 0.4f}, materials.Wall, "b");
    for (const auto& [y, pipe, aside] :
         {std::tuple(4.75f, materials.Red, 0.0f), std::tuple(5.15f, materials.Blue, 0.5f)}) {
        room.AddBox({14, FLOOR + y, -18.2f}, {0.16f, 0.16f, 5.3f}, pipe);
        for (const float z : {-17.7f, -16.45f})
            room.AddBox({14, FLOOR + 3, z + aside}, {0.16f, y - 2.9f, 0.16f}, pipe, "b");
    }

    Faces& boiler = parts[HousePart::Heating];
    boiler.AddBox({12.5f, FLOOR + 0.2f, -18.9f}, {1.7f, 3.1f, 1.7f}, white);
    boiler.AddBox({12.65f, FLOOR, -18.75f}, {1.4f, 0.2f, 1.4f}, dark, "tb");
    boiler.AddBox({12.46f, FLOOR + 2.45f, -18.7f}, {0.05f, 0.5f, 1.3f}, dark);
    boiler.AddBox({12.43f, FLOOR + 2.56f, -18.58f}, {0.05f, 0.28f, 0.55f}, materials.Light);
    boiler.AddBox({12.45f, FLOOR + 1, -18.5f}, {0.06f, 0.06f, 0.9f}, grey);
    boiler.AddCylinder({13.7f, FLOOR + 3.3f, -18.05f}, 0.24f, 5, grey, grey);

    Faces& store = parts[HousePart::HotWater];
    store.AddCylinder({13.4f, FLOOR + 0.15f, -16.1f}, 0.86f, 3.5f, white, grey);
    store.AddCylinder({13.4f, FLOOR, -16.1f}, 0.78f, 0.15f, dark, dark);
    store.AddCylinder({13.4f, FLOOR + 3.65f, -16.1f}, 0.42f, 0.12f, dark, dark);
    store.AddBox({12.5f, FLOOR + 2.3f, -16.27f}, {0.1f, 0.34f, 0.34f}, dark);

    Faces& meter = parts[HousePart::Meter];
    meter.AddBox({13.95f, FLOOR + 1.7f, -15.05f}, {0.45f, 1.5f, 1.1f}, materials.Yellow);
    meter.AddBox({13.92f, FLOOR + 2.52f, -14.96f}, {0.03f, 0.44f, 0.92f}, white);
    for (int digit = 0; digit < 5; ++digit)
        meter.AddBox({13.89f, FLOOR + 2.55f, -14.93f + 0.172f * float(digit)}, {0.03f, 0.38f, 0.145f}, dark);
    meter.AddBox({13.9f, FLOOR + 1.9f, -14.7f}, {0.06f, 0.4f, 0.4f}, white);
    meter.AddBox({14.1f, FLOOR + 3.2f, -14.8f}, {0.12f, 4.7f, 0.12f}, materials.Yellow, "b");

    Faces& pump = parts[HousePart::Pump];
    pump.AddBox({14, FLOOR, -13.55f}, {0.16f, STOREY, 0.16f}, materials.Red, "b");
    pump.AddCylinder({14.08f, FLOOR + 1.9f, -13.47f}, 0.34f, 0.5f, dark, materials.Light);
    pump.AddBox({13.6f, FLOOR + 1.98f, -13.62f}, {0.2f, 0.34f, 0.3f}, grey);
    pump.AddBox({14, FLOOR, -13.05f}, {0.16f, STOREY, 0.16f}, materials.Blue, "b");
}
