// A sample house with windows, doors and heating, made of real records and shown on the plan or in 3D:
// tests/drive --scene tests/gallery/rooms.xml
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"
#include "model/heating/Waermeerzeuger.h"
#include "view/HouseView.h"

namespace {

struct Sample {
    struct Place {
        double X, Z;  // metres from the upper left corner, Z downwards
        bool AlongX;
        double Width = 1;
        int Side = 1;  // 1: wall of the room below or on the right; -1: above or on the left
    };
    int Storey;
    std::vector<std::array<double, 4>> Rooms;  // x, z, width and depth, between centre lines of walls
    std::vector<Place> Windows, Doors, Heaters;
};
const Sample HOUSE[] = {
    {0, {{0, 0, 4, 3}, {4, 0, 5, 3}}, {{1.5, 0, true, 0.8}, {6, 0, true, 0.8}}, {{4, 1, false}}, {}},
    {1,
     {{0, 3, 9, 4}, {0, 0, 4, 3}, {4, 0, 3, 3}, {7, 0, 2, 3}},
     {{1, 7, true, 1.5, -1}, {3.75, 7, true, 1.5, -1}, {6.5, 7, true, 1.5, -1}, {1.25, 0, true, 1.5}, {7.5, 0, true}},
     {{5, 3, true, 0.9}, {4, 1, false, 0.9, -1}, {7, 1, false, 0.9}, {5, 0, true, 0.9}},
     {{1.25, 7, true, 1, -1},
      {4, 7, true, 1, -1},
      {6.75, 7, true, 1, -1},
      {1.5, 0, true},
      {4, 1.95, false},
      {7.5, 0, true}}},
    {2,
     {{0, 3, 5, 4}, {5, 3, 4, 4}, {0, 0, 4, 3}, {4, 0, 5, 3}},
     {{1.75, 7, true, 1.5, -1}, {6.25, 7, true, 1.5, -1}, {1.5, 0, true}, {6, 0, true}},
     {{4.05, 3, true, 0.9}, {5.6, 3, true, 0.9}, {4, 1.6, false, 0.9, -1}},
     {{2, 7, true, 1, -1}, {6.5, 7, true, 1, -1}, {1.5, 0, true}}}};

void Build(Haus& house, const Sample& sample) {
    Geschoss& storey = house.AddFloorBrimova(sample.Storey);
    std::vector<PlanRoom> plan;
    for (const auto& [x, z, width, depth] : sample.Rooms)
        plan.push_back(Cell({Decimal(x), Decimal(x + width), Decimal(-z - depth), Decimal(-z)}));
    storey.SetPlan(plan);

    // Finds the wall on which a window, door or heater stands, and the wall behind it.
    const auto at = [&](const Sample::Place& place, auto add) {
        const Decimal line(place.AlongX ? -place.Z : place.X);
        const Decimal middle((place.AlongX ? place.X : -place.Z - place.Width) + place.Width / 2);
        Wand *first = nullptr, *second = nullptr;
        for (const Raum& room : storey.Raeume)
            for (Wand& wall : room.RaumWaende) {
                const PlanWall plan = wall.Plan();
                if (plan.AlongX() != place.AlongX || plan.Line != line || plan.Low > middle || plan.High < middle)
                    continue;
                (plan.FacesUpOrRight() == (place.AlongX == (place.Side > 0)) ? first : second) = &wall;
            }
        add(*first, middle, second);
    };
    for (const auto& place : sample.Windows)
        at(place, [&](Wand& wall, const Decimal& middle, Wand* second) {
            RaumFenster::Create(wall, middle, second)->Breite = place.Width;
        });
    for (const auto& place : sample.Doors)
        at(place, [&](Wand& wall, const Decimal& middle, Wand* second) {
            Tuer::Create(wall, middle, second)->Breite = place.Width;
        });
    for (const auto& place : sample.Heaters)
        at(place, [&](Wand& wall, const Decimal& middle, Wand*) { Heizung::Create(wall, middle); });
}

}

class RoomsGallery : public Component {
public:
    int Storey = 1;
    bool Symbols = true;
    int Framed = -1;  // index of a heater, or -1
    bool Tiles = false;
    bool Only = false;  // in 3D, shows this storey only
    bool Transparent = true;

    void OnStart() override {
        const auto project = DataManager::Current_Projekt = Projekt::Create();
        project->Bezeichnung = "Einfamilienhaus Berger";
        project->BauflaechenGroesse = 2;
        const auto house = DataManager::Current_Haus = Haus::Open(*project);
        Transaction transaction;
        for (const Sample& sample : HOUSE) Build(*house, sample);
        house->Waermeerzeuger().SetAufstellraum(house->getGeschoss(0)->Raeume.front());
        transaction.Commit();

        const Ref<Raum> chosen = house->getGeschoss(1)->Raeume.front();
        PlanView::Shown plan{*house, Storey, Symbols};
        plan.Highlight = [=](const Raum& room) {
            return chosen == &room ? RoomHighlight::Chosen : RoomHighlight::Plain;
        };
        if (Framed >= 0) plan.Element = chosen->Heizkoerper()[std::size_t(Framed)];
        if (const auto view = PlanView::Existing()) {
            view->Show(plan);
            if (Tiles) view->ShowTiles({{4, 6, -5, -3}});
        }
        if (const auto view = HouseView::Existing())
            view->Show(
                {*house, Only ? std::optional(Storey) : std::nullopt, Transparent, true, plan.Element, plan.Highlight});
    }
    static void Describe(Kind& kind) {
        kind.Property("storey", &RoomsGallery::Storey);
        kind.Property("symbols", &RoomsGallery::Symbols);
        kind.Property("framed", &RoomsGallery::Framed);
        kind.Property("tiles", &RoomsGallery::Tiles);
        kind.Property("only", &RoomsGallery::Only);
        kind.Property("transparent", &RoomsGallery::Transparent);
    }
};
REGISTER_COMPONENT(RoomsGallery)
