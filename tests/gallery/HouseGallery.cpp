// A house whose look is set by attributes in the template: tests/drive --scene tests/gallery/house.xml
#include "engine/draw/Draw.h"
#include "house3d/DrawnHouse.h"
#include "house3d/HouseCamera.h"

class HouseGallery : public Component {
public:
    HouseTypes Form = HouseTypes::L_House;
    int Storeys = 2;
    Dachtypen Roof = Dachtypen::Satteldach;
    bool Solar = false;
    HausTypologie Year = HausTypologie::b1958;
    HouseUse Use = HouseUse::Einfamilien;
    bool Timbered = false;
    std::string Number;
    Heat Walls = Heat::AsBuilt, Cellar = Heat::AsBuilt, Attic = Heat::AsBuilt, Top = Heat::AsBuilt;
    float Ground = 0.5f;
    WindowLook Windows = WindowLook::Double;
    std::string Selected, SelectedInRoof;  // letters of the sides whose windows look selected
    Neighbour Left = Neighbour::Hidden, Right = Neighbour::Hidden;
    float Share = 1;
    bool Handles = false;
    PictureMode As = PictureMode::Whole;
    int Quality = 5;

    void OnStart() override {
        HouseLook look{Form, Storeys, Roof, Solar, Year, Use, Timbered, Number, Walls, Cellar, Attic, Top, Ground};
        look.Windows.fill(Windows);
        look.RoofWindows.fill(Windows);
        for (const char side : Selected) look.Windows[std::size_t(side - 'A')] = WindowLook::Selected;
        for (const char side : SelectedInRoof) look.RoofWindows[std::size_t(side - 'A')] = WindowLook::Selected;
        look.Neighbours = {NeighbourLook{Left, Share}, {Right, Share}};
        look.Handles = Handles;
        look.DrawnAs = As;
        Draw::Quality = Quality;
        Below<DrawnHouse>()->Show(look);
    }
    static void Describe(Kind& kind) {
        kind.Property("form", &HouseGallery::Form);
        kind.Property("storeys", &HouseGallery::Storeys);
        kind.Property("roof", &HouseGallery::Roof);
        kind.Property("solar", &HouseGallery::Solar);
        kind.Property("year", &HouseGallery::Year);
        kind.Property("use", &HouseGallery::Use);
        kind.Property("timbered", &HouseGallery::Timbered);
        kind.Property("number", &HouseGallery::Number);
        kind.Property("walls", &HouseGallery::Walls);
        kind.Property("cellar", &HouseGallery::Cellar);
        kind.Property("attic", &HouseGallery::Attic);
        kind.Property("top", &HouseGallery::Top);
        kind.Property("ground", &HouseGallery::Ground);
        kind.Property("windows", &HouseGallery::Windows);
        kind.Property("selected", &HouseGallery::Selected);
        kind.Property("selected-in-roof", &HouseGallery::SelectedInRoof);
        kind.Property("left", &HouseGallery::Left);
        kind.Property("right", &HouseGallery::Right);
        kind.Property("share", &HouseGallery::Share);
        kind.Property("handles", &HouseGallery::Handles);
        kind.Property("as", &HouseGallery::As);
        kind.Property("quality", &HouseGallery::Quality);
    }
};
REGISTER_COMPONENT(HouseGallery)
