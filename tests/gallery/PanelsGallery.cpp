#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/panels/ButtonPanel.h"
#include "ui/panels/CircularMenu.h"
#include "ui/panels/CustomListButton.h"
#include "ui/panels/HorizontalDrag.h"
#include "ui/tree/TreeView.h"

// Fills the tree and the panels of tests/gallery/panels.xml, and slides the drawer to its stops.
class PanelsGallery : public Component {
public:
    void OnCreate() override {
        FillTree();
        std::vector<PanelButtonProperties> roofs;
        for (const char* roof : {"flachdach", "pultdach", "satteldach", "walmdach", "krueppelwalmdach"})
            roofs.push_back({roof, Load<Sprite>(roof), {}, roof});
        Find<ButtonPanel>("Roofs")->Initialize(roofs);
        Find<ButtonPanel>("Roofs")->SetValue("satteldach");
        for (const char* circuit : {"Heizkreis 1", "Heizkreis 2"})
            CustomListButton::Make(Find("Circuits"), Guid::New(), circuit);
        m_drawer = Find<HorizontalDragMulti>("Drawer");
        m_drawer->SwitchToNextStop();
        m_drawer->OnDragFinished.Add(this, [this] { m_drawer->SlideToStop(); });
    }

    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    void FillTree() {
        const auto make = [](const char* title, const char* icon) {
            const auto node = std::make_shared<TreeViewChild>();
            node->Title = title;
            node->Icon = Load<Sprite>(std::string("Icons/") + icon);
            return node;
        };
        const auto building = make("Gebäude", "house");
        Find<TreeView>("Rooms/Tree")->AddChild(building);
        const auto boiler = make("Wärmeerzeuger", "heating");
        boiler->IconColor = Palette<"heater">;
        boiler->BottomLine = false;
        building->AddChild(boiler);
        const auto storey = make("Erdgeschoss", "Raumplan");
        building->AddChild(storey);
        const std::pair<const char*, const char*> rooms[] = {
            {"Küche", "Kueche"}, {"Bad", "Bad"}, {"Wohnzimmer", "Wohnzimmer"}};
        for (const auto& [name, icon] : rooms) {
            const auto room = make(name, icon);
            storey->AddChild(room);
            room->AddChild(make("Wände", "wall"));
            room->AddChild(make("Fenster", "window"));
            if (room->Title->de != "Wohnzimmer") room->Close(false);
            room->OnClicked.Add(this, &PanelsGallery::Choose);
            if (!room->IsClosed()) Choose(room);
        }
    }
    void Choose(const TreeView::Node& room) {
        if (m_room) {
            m_room->Selected = false;
            m_room->SetColor(Colour(), true);
        }
        m_room = room;
        m_room->Selected = true;
        m_room->SetColor(Palette<"selected">, true);
    }
    TreeView::Node m_room;
    Ref<HorizontalDragMulti> m_drawer;
};
REGISTER_COMPONENT(PanelsGallery)

// Opens the radial menu of tests/gallery/radial.xml, as room capture does.
class RadialGallery : public Component {
public:
    void Open() {
        const auto menu = Find<CircularMenu>("Menu");
        menu->FindButton("Bemassung")->SetInteractable(false);
        menu->SetMenuValues("Wohnzimmer");
        menu->OpenMenu();
    }
    static void Describe(Kind& kind) {
        kind.Requires<Rect>();
        kind.Method("Open", &RadialGallery::Open);
    }
};
REGISTER_COMPONENT(RadialGallery)
