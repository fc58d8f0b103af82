#include "screens/check/HouseTap.h"

#include "energy/Anlagentechnik.h"
#include "engine/input/Gesture.h"
#include "engine/ui/Ui.h"
#include "house3d/DrawnHouse.h"
#include "screens/check/EnergyCheck.h"
#include "ui/Field.h"

REGISTER_COMPONENT(HouseTap)

namespace {

// The page about a part of the house.
ProgrammKontext PageOf(HousePart part) {
    using enum HousePart;
    switch (part) {
        case Cellar:
        case Walls:
        case Inside:
        case Entrance:
        case Signs: return ProgrammKontext::KorpusKeller;
        case Roof:
        case Gables:
        case Attic: return ProgrammKontext::Dach;
        case Heating: return ProgrammKontext::Heizung;
        case HotWater: return ProgrammKontext::Warmwasser;
        case Meter: return ProgrammKontext::Verbauchswerte;
        case Pump: return ProgrammKontext::Pumpe_Brimova;
        default: return ProgrammKontext::None;
    }
}

// Stores a value through its row on a page, as the status bar then tells the user what has changed.
void Enter(EnergyCheck& check, std::string_view of, bool value) {
    for (const Ref<Field>& field : check.AllBelow<Field>())
        if (field->ValueName == of) return field->Enter(ToName(value));
}

void Tap(EnergyCheck& check, HousePart part) {
    using enum HousePart;
    Energiehaus& house = check.House();
    if (part >= WindowsA && part <= WindowsH) {
        check.Side = char('A' + int(part) - int(WindowsA));
        check.Page = ProgrammKontext::Fenster;
    } else if (part >= RoofWindowsA && part <= RoofWindowsH) {
        check.Side = char('A' + int(part) - int(RoofWindowsA));
        check.Page = ProgrammKontext::Dachfenster;
    } else if (part == Solar) {
        Enter(check, "Anlage.Warmwassererzeugung_ueber_Solar", !house.Anlage().Warmwassererzeugung_ueber_Solar);
    } else if (part == NeighbourLeft || part == NeighbourRight) {
        if (Scene::Get<DrawnHouse>()->Look().DrawnAs == PictureMode::FromAbove)
            return;  // seen from above, neighbours are dragged
        const auto neighbour = part == NeighbourLeft ? NebengebaeudeTyp::Left : NebengebaeudeTyp::Right;
        house.Beruehrt[house.Plan().TouchedBy(neighbour)] = !house.HasNeighbour(neighbour);
    } else if (const ProgrammKontext page = PageOf(part); page != ProgrammKontext::None) {
        // A missing cellar is drawn as glass; a tap on the glass adds the cellar.
        if (part == Cellar && !house.KellerAktiv) Enter(check, "Haus.KellerAktiv", true);
        check.Page = check.Page == page ? ProgrammKontext::None : page;
        if (page == ProgrammKontext::KorpusKeller) check.ResetCamera();
    }
}

}

// A press with two fingers is no tap.
void HouseTap::OnPress(const Pointer& finger) {
    const bool isTap = Ui::PressedOn(Host()).size() == 1;
    m_pressed = isTap ? Get<DrawnHouse>()->PickPart(finger.Position) : std::nullopt;
}

void HouseTap::OnTap(const Pointer& finger) {
    // A longer movement was a drag, which has turned the view.
    if (glm::distance(finger.Position, finger.PressedAt) >= Input::DragThreshold) return;
    const Ref<EnergyCheck> check = EnergyCheck::Existing();
    if (m_pressed && (check->Mode == SceneMode::Geometrie || check->Mode == SceneMode::Anlagen))
        Tap(*check, *m_pressed);
}
