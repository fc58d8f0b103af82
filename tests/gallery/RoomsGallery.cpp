// The sample house of our pictures, from plain values, on the plan and in 3D:
// tests/drive --scene tests/gallery/rooms.xml
#include "engine/world/Mesh.h"
#include "view/Pick.h"
#include "view/PlanDrawing.h"
#include "view/RoomShapes.h"

namespace {

struct Sample {
    struct Place {
        double X, Z;  // from the upper left corner, down
        bool AlongX;
        double Width = 1;
        int Side = 1;  // 1: of the room below or to the right
    };
    std::vector<std::array<double, 4>> Rooms;  // x, z, width and depth, from middle to middle of the walls
    std::vector<Place> Windows, Doors, Heaters;
};
const Sample GROUND_FLOOR{
    {{0, 3, 9, 4}, {0, 0, 4, 3}, {4, 0, 3, 3}, {7, 0, 2, 3}},
    {{1, 7, true, 1.5, -1}, {3.75, 7, true, 1.5, -1}, {6.5, 7, true, 1.5, -1}, {1.25, 0, true, 1.5}, {7.5, 0, true, 1}},
    {{5, 3, true, 0.9}, {4, 1, false, 0.9, -1}, {7, 1, false, 0.9}, {5, 0, true, 0.9}},
    {{1.25, 7, true, 1, -1},
     {4, 7, true, 1, -1},
     {6.75, 7, true, 1, -1},
     {1.5, 0, true},
     {4, 1.95, false},
     {7.5, 0, true}}};

std::vector<SeenRoom> Build(const Sample& sample) {
    std::vector<SeenRoom> rooms;
    for (const auto& [x, z, width, depth] : sample.Rooms)
        rooms.emplace_back(Cell({Decimal(x), Decimal(x + width), Decimal(-z - depth), Decimal(-z)}));
    const auto add = [&](int kind, const Sample::Place& place, float bottom, float top) {
        const float from = float(place.AlongX ? place.X : -place.Z - place.Width), to = from + float(place.Width);
        for (SeenRoom& room : rooms)
            for (std::size_t i = 0; i < room.Walls.size(); ++i) {
                const SeenWall& wall = room.Walls[i];
                if (wall.AlongX != place.AlongX || wall.Line != float(place.AlongX ? -place.Z : place.X) ||
                    wall.Low > from || wall.High < to)
                    continue;
                const bool here = wall.Into == float(place.AlongX ? -place.Side : place.Side);
                if (here || kind != Seen::Heizung) room.Elements.push_back({kind, i, from, to, bottom, top, here});
            }
    };
    for (const auto& window : sample.Windows) add(Seen::Fenster, window, 1.3f, 2.5f);
    for (const auto& door : sample.Doors) add(Seen::Tuer, door, 0.4f, 2.4f);
    for (const auto& heater : sample.Heaters) add(Seen::Heizung, heater, 0.5f, 1.2f);
    return rooms;
}

}

class RoomsGallery : public Component {
public:
    enum class Drawn { Plan, Symbols, Empty, InSpace } As = Drawn::Plan;
    int Framed = -1;  // a heater

    void OnStart() override {
        const std::vector<SeenRoom> rooms = Build(GROUND_FLOOR);
        As == Drawn::InSpace ? ShowInSpace(rooms) : ShowPlan(rooms);
    }
    static void Describe(Kind& kind) {
        kind.Property("as", &RoomsGallery::As);
        kind.Property("framed", &RoomsGallery::Framed);
    }

private:
    void Show(const std::shared_ptr<Shape>& shape) {
        const Ref<Object> object = Scene::New("Shape");
        object->SetParent(&Host(), Keep::Local);
        const Ref<Mesh> mesh = object->Add<Mesh>();
        mesh->Shape = shape;
        mesh->SetMaterials(shape->Materials);
        mesh->CastsShadow = mesh->TakesShadow = false;
    }
    void ShowPlan(const std::vector<SeenRoom>& rooms) {
        PlanDrawing drawing(1 / 56.0f);
        if (As == Drawn::Empty) {
            for (const SeenRoom& room : rooms) drawing.AddShadow(room);
            drawing.AddTiles({{4, 6, -5, -3}});
        } else {
            for (const SeenRoom& room : rooms)
                drawing.AddRoom(room, &room == &rooms[0] ? RoomLook::Chosen : RoomLook::Plain, As == Drawn::Symbols);
            if (Framed >= 0) drawing.AddFrame(rooms[0], rooms[0].Elements[std::size_t(Framed)]);
        }
        Show(drawing.Take());
    }
    void ShowInSpace(const std::vector<SeenRoom>& rooms) {
        std::vector<const SeenRoom*> all;
        for (const SeenRoom& room : rooms) all.push_back(&room);
        for (const SeenRoom& room : rooms) {
            const RoomShapes shapes(room, all);
            Show(shapes.Floor(Coat::Slab));
            Show(shapes.Heaters([](const SeenElement&) { return Coat::HeaterMiddle; }));
            Show(shapes.Walls());
            Show(shapes.Windows());
            Show(shapes.Doors());
        }
    }
};
REGISTER_COMPONENT(RoomsGallery)
