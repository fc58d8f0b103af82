#include "screens/check/HouseTap.h"

#include "energy/Anlagentechnik.h"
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
    for (const Pointer& finger : Input::Pointers()) {
        if (finger.phase == Phase::Began && !HitTest(finger.position)) Press(finger);
        if (!m_pressed || finger.id != m_finger) continue;  // it may rest on a control
        const bool moved = glm::distance(finger.position, finger.pressedAt) >= Ui::DragThreshold;
        if (moved || finger.phase == Phase::Cancelled)
            m_pressed.reset();
        else if (finger.phase == Phase::Ended)
            Tap(*std::exchange(m_pressed, std::nullopt));
    }
}

// Two fingers on the house are no tap. A double click counts as one, also on what has lain over the house.
void HouseTap::Press(const Pointer& finger) {
    const Ref<DrawnHouse> house = Scene::Get<DrawnHouse>();
    const bool isSecond = m_pressed && m_finger != finger.id;
    const bool free = !isSecond && finger.taps == 1 && house->Look().As != Drawn::FromAbove;
    m_pressed = free ? house->Touched(finger.position) : std::nullopt;
    m_finger = finger.id;
}

void HouseTap::Tap(HousePart part) {
    const Ref<EnergyCheck> check = Above<EnergyCheck>();
    for (const auto& tap : TAPS)
        if (tap.Mode == check->Mode && tap.Part == part) return tap.Do(*check);
}
