#include "screens/check/HouseTap.h"

#include "energy/Anlagentechnik.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/Ui.h"
#include "house3d/DrawnHouse.h"
#include "screens/check/EnergyCheck.h"
#include "ui/Field.h"

REGISTER_COMPONENT(HouseTap)

namespace {

void Enter(EnergyCheck& check, std::string_view of, bool value) {
    for (const Ref<Field>& field : check.AllBelow<Field>())
        if (field->Of == of) return field->Enter(ToName(value));
}

void OpenOrClose(EnergyCheck& check, ProgrammKontext page) {
    check.Page = check.Page == page ? ProgrammKontext::None : page;
}

// A missing cellar is seen as glass; touching it is wanting one.
void TapCellar(EnergyCheck& check) {
    if (!check.House().KellerAktiv) Enter(check, "Haus.KellerAktiv", true);
    OpenOrClose(check, ProgrammKontext::KorpusKeller);
}

// Only hot water from the heating can come from the sun as well.
void TapSolar(EnergyCheck& check) {
    const auto& solar = check.House().Anlage().Warmwassererzeugung_ueber_Solar;
    if (check.House().Anlage().Asks(solar) == Asked::Typed)
        Enter(check, "Anlage.Warmwassererzeugung_ueber_Solar", !solar);
}

template <char SIDE>
void TapWindows(EnergyCheck& check) {
    check.Side = SIDE;
    check.Page = ProgrammKontext::Fenster;
}

template <NebengebaeudeTyp NEIGHBOUR>
void TapNeighbour(EnergyCheck& check) {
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
    {SceneMode::Geometrie, HousePart::Walls, TapPage<ProgrammKontext::KorpusKeller>},
    {SceneMode::Geometrie, HousePart::Entrance, TapPage<ProgrammKontext::KorpusKeller>},
    {SceneMode::Geometrie, HousePart::Signs, TapPage<ProgrammKontext::KorpusKeller>},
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

void HouseTap::OnFrame() {
    const auto& pointers = Input::Pointers();
    if (pointers.size() != 1) {
        m_pressed.reset();
        return;
    }
    const Pointer& finger = pointers[0];
    const Ref<DrawnHouse> house = Scene::Get<DrawnHouse>();
    if (finger.phase == Phase::Began) {
        // A double click counts as one, also on what has lain over the house.
        const bool free = finger.taps == 1 && house->Look().As != Drawn::FromAbove && !HitTest(finger.position);
        m_pressed = free ? house->Touched(finger.position) : std::nullopt;
    }
    if (glm::distance(finger.position, finger.pressedAt) >= Ui::DragThreshold) m_pressed.reset();
    if (finger.phase != Phase::Ended || !m_pressed) return;
    const Ref<EnergyCheck> check = Above<EnergyCheck>();
    for (const auto& tap : TAPS)
        if (tap.Mode == check->Mode && tap.Part == m_pressed) return tap.Do(*check);
}
