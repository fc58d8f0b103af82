#include "screens/check/HouseTap.h"

#include "energy/Anlagentechnik.h"
#include "engine/input/Gesture.h"
#include "engine/ui/Ui.h"
#include "house3d/DrawnHouse.h"
#include "screens/check/EnergyCheck.h"
#include "ui/Field.h"

REGISTER_COMPONENT(HouseTap)

namespace {

void Enter(EnergyCheck& check, std::string_view of, bool value) {
    for (const Ref<Field>& field : check.AllBelow<Field>())
        if (field->ValueName == of) return field->Enter(ToName(value));
}

void OpenOrClose(EnergyCheck& check, ProgrammKontext page) {
    check.Page = check.Page == page ? ProgrammKontext::None : page;
}

void TapStoreys(EnergyCheck& check) {
    OpenOrClose(check, ProgrammKontext::KorpusKeller);
    check.ResetCamera();
}

// A missing cellar is drawn as glass; a tap on the glass adds the cellar.
void TapCellar(EnergyCheck& check) {
    if (!check.House().KellerAktiv) Enter(check, "Haus.KellerAktiv", true);
    TapStoreys(check);
}

void TapSolar(EnergyCheck& check) {
    Enter(check, "Anlage.Warmwassererzeugung_ueber_Solar", !check.House().Anlage().Warmwassererzeugung_ueber_Solar);
}

template <char SIDE>
void TapWindows(EnergyCheck& check) {
    check.Side = SIDE;
    check.Page = ProgrammKontext::Fenster;
}

template <NebengebaeudeTyp NEIGHBOUR>
void TapNeighbour(EnergyCheck& check) {
    if (Scene::Get<DrawnHouse>()->Look().DrawnAs == PictureMode::FromAbove)
        return;  // seen from above, neighbours are dragged
    Energiehaus& house = check.House();
    house.Beruehrt[house.Plan().TouchedBy(NEIGHBOUR)] = !house.HasNeighbour(NEIGHBOUR);
}

template <ProgrammKontext PAGE>
void TapPage(EnergyCheck& check) {
    OpenOrClose(check, PAGE);
}

constexpr struct {
    SceneMode Mode;
    HousePart Part;
    void (*Do)(EnergyCheck&);
} TAPS[] = {
    {SceneMode::Geometrie, HousePart::Cellar, TapCellar},
    {SceneMode::Geometrie, HousePart::Walls, TapStoreys},
    {SceneMode::Geometrie, HousePart::Inside, TapStoreys},
    {SceneMode::Geometrie, HousePart::Entrance, TapStoreys},
    {SceneMode::Geometrie, HousePart::Signs, TapStoreys},
    {SceneMode::Geometrie, HousePart::WindowsA, TapWindows<'A'>},
    {SceneMode::Geometrie, HousePart::WindowsB, TapWindows<'B'>},
    {SceneMode::Geometrie, HousePart::WindowsC, TapWindows<'C'>},
    {SceneMode::Geometrie, HousePart::WindowsD, TapWindows<'D'>},
    {SceneMode::Geometrie, HousePart::WindowsE, TapWindows<'E'>},
    {SceneMode::Geometrie, HousePart::WindowsF, TapWindows<'F'>},
    {SceneMode::Geometrie, HousePart::WindowsG, TapWindows<'G'>},
    {SceneMode::Geometrie, HousePart::WindowsH, TapWindows<'H'>},
    {SceneMode::Geometrie, HousePart::Solar, TapSolar},
    {SceneMode::Geometrie, HousePart::Roof, TapPage<ProgrammKontext::Dach>},
    {SceneMode::Geometrie, HousePart::Gables, TapPage<ProgrammKontext::Dach>},
    {SceneMode::Geometrie, HousePart::Attic, TapPage<ProgrammKontext::Dach>},
    {SceneMode::Geometrie, HousePart::NeighbourLeft, TapNeighbour<NebengebaeudeTyp::Left>},
    {SceneMode::Geometrie, HousePart::NeighbourRight, TapNeighbour<NebengebaeudeTyp::Right>},
    {SceneMode::Anlagen, HousePart::Heating, TapPage<ProgrammKontext::Heizung>},
    {SceneMode::Anlagen, HousePart::HotWater, TapPage<ProgrammKontext::Warmwasser>},
    {SceneMode::Anlagen, HousePart::Meter, TapPage<ProgrammKontext::Verbauchswerte>},
    {SceneMode::Anlagen, HousePart::Pump, TapPage<ProgrammKontext::Pumpe_Brimova>},
};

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
    for (const auto& tap : TAPS)
        if (tap.Mode == check->Mode && tap.Part == m_pressed) return tap.Do(*check);
}
