#include "screens/check/CompassRotation.h"

#include "engine/input/Input.h"
#include "ui/I18nText.h"

REGISTER_COMPONENT(CompassRotation)

namespace {

constexpr float EIGHTH = 45, BELOW = 180;

}

void CompassRotation::OnCreate() {
    m_rose = Find<Rect>("Rose");
    m_text = Find<I18nText>("Direction");
    int letter = 0;
    for (const char* name : {"North", "East", "South", "West"}) m_letters[letter++] = Find<Rect>(name);
    SetAusrichtung(Ausrichtung::Nord);
}

vec3 CompassRotation::AnglesOf(Ausrichtung direction, float sideA) {
    return {0, 0, EIGHTH * float(direction) + BELOW - sideA};
}

void CompassRotation::SetAusrichtung(Ausrichtung direction) {
    constexpr float LETTERS = 115;  // distance from the centre of the rose
    m_direction = direction;
    const vec3 turn = AnglesOf(direction, SideA);
    m_rose->Host().SetLocalAngles(turn);
    for (int i = 0; i < 4; ++i) {
        const float angle = glm::radians(turn.z - EIGHTH * float(2 * i));
        m_letters[i]->At = *m_rose->At + LETTERS * vec2(std::sin(angle), -std::cos(angle));
    }
    m_text->i18n_text = I18n_String("Seite A: ", "Side A: ").Text() + GetDescription(direction);
}

void CompassRotation::Step(int steps) {
    SetAusrichtung(Ausrichtung((int(m_direction) + steps + 2 * DIRECTIONS) % DIRECTIONS));
}

void CompassRotation::OnTap(const Pointer& pointer) {
    const vec2 place = Get<Rect>()->ToUnits(pointer.Position) - *m_rose->At;
    const float clockwise = glm::degrees(std::atan2(place.x, place.y));
    Step(int(std::lround((clockwise - SideA) / EIGHTH)));
}

void CompassRotation::OnDragBegin(const Pointer& pointer) { m_steppedAt = pointer.Position; }

void CompassRotation::OnDrag(const Pointer& pointer) {
    constexpr float PIXELS_A_STEP = 60;
    const float movement = pointer.Position.x - m_steppedAt.x;
    if (std::abs(movement) <= PIXELS_A_STEP) return;
    m_steppedAt = pointer.Position;
    Step(movement > 0 ? -1 : 1);
}

void CompassRotation::Describe(Kind& kind) { kind.Requires<Rect>(); }
