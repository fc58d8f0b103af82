#include "house3d/PlantShapes.h"

#include "engine/resources/Load.h"

namespace {

struct PlantCoats {
    Faces::Coat Floor = Load<Material>("Plant/floor"), Wall = Load<Material>("Plant/wall");
    Faces::Coat White = Load<Material>("Plant/white"), Grey = Load<Material>("Plant/grey");
    Faces::Coat Dark = Load<Material>("Plant/dark"), Light = Load<Material>("Plant/light");
    Faces::Coat Red = Load<Material>("Plant/red"), Blue = Load<Material>("Plant/blue");
    Faces::Coat Yellow = Load<Material>("Plant/yellow");
};

}

void DrawPlant(HouseParts& parts) {
    const PlantCoats coats;
    const auto &white = coats.White, &grey = coats.Grey, &dark = coats.Dark;
    constexpr float FLOOR = Faces::GROUND_FLOOR;

    Faces& room = parts[HousePart::PlantRoom];
    room.AddBox({-11, FLOOR - 0.4f, -19.2f}, {27.2f, 0.4f, 26}, coats.Floor, "b");
    room.AddBox({14.4f, FLOOR, -19.2f}, {0.4f, 8, 26}, coats.Wall, "b");
    room.AddBox({-11, FLOOR, -19.6f}, {27.2f, 8, 0.4f}, coats.Wall, "b");
    for (const auto& [y, pipe, aside] : {std::tuple(4.75f, coats.Red, 0.0f), std::tuple(5.15f, coats.Blue, 0.5f)}) {
        room.AddBox({14, FLOOR + y, -18.2f}, {0.16f, 0.16f, 5.3f}, pipe);
        for (const float z : {-17.7f, -16.45f})
            room.AddBox({14, FLOOR + 3, z + aside}, {0.16f, y - 2.9f, 0.16f}, pipe, "b");
    }

    Faces& boiler = parts[HousePart::Heating];
    boiler.AddBox({12.5f, FLOOR + 0.2f, -18.9f}, {1.7f, 3.1f, 1.7f}, white);
    boiler.AddBox({12.65f, FLOOR, -18.75f}, {1.4f, 0.2f, 1.4f}, dark, "tb");
    boiler.AddBox({12.46f, FLOOR + 2.45f, -18.7f}, {0.05f, 0.5f, 1.3f}, dark);
    boiler.AddBox({12.43f, FLOOR + 2.56f, -18.58f}, {0.05f, 0.28f, 0.55f}, coats.Light);
    boiler.AddBox({12.45f, FLOOR + 1, -18.5f}, {0.06f, 0.06f, 0.9f}, grey);
    boiler.AddTube({13.7f, FLOOR + 3.3f, -18.05f}, 0.24f, 5, grey, grey);

    Faces& store = parts[HousePart::HotWater];
    store.AddTube({13.4f, FLOOR + 0.15f, -16.1f}, 0.86f, 3.5f, white, grey);
    store.AddTube({13.4f, FLOOR, -16.1f}, 0.78f, 0.15f, dark, dark);
    store.AddTube({13.4f, FLOOR + 3.65f, -16.1f}, 0.42f, 0.12f, dark, dark);
    store.AddBox({12.5f, FLOOR + 2.3f, -16.27f}, {0.1f, 0.34f, 0.34f}, dark);

    Faces& meter = parts[HousePart::Meter];
    meter.AddBox({13.95f, FLOOR + 1.7f, -15.05f}, {0.45f, 1.5f, 1.1f}, coats.Yellow);
    meter.AddBox({13.92f, FLOOR + 2.52f, -14.96f}, {0.03f, 0.44f, 0.92f}, white);
    for (int digit = 0; digit < 5; ++digit)
        meter.AddBox({13.89f, FLOOR + 2.55f, -14.93f + 0.172f * float(digit)}, {0.03f, 0.38f, 0.145f}, dark);
    meter.AddBox({13.9f, FLOOR + 1.9f, -14.7f}, {0.06f, 0.4f, 0.4f}, white);
    meter.AddBox({14.1f, FLOOR + 3.2f, -14.8f}, {0.12f, 4.7f, 0.12f}, coats.Yellow, "b");

    Faces& pump = parts[HousePart::Pump];
    pump.AddBox({14, FLOOR, -13.55f}, {0.16f, 8, 0.16f}, coats.Red, "b");
    pump.AddTube({14.08f, FLOOR + 1.9f, -13.47f}, 0.34f, 0.5f, dark, coats.Light);
    pump.AddBox({13.6f, FLOOR + 1.98f, -13.62f}, {0.2f, 0.34f, 0.3f}, grey);
    pump.AddBox({14, FLOOR, -13.05f}, {0.16f, 8, 0.16f}, coats.Blue, "b");
}
