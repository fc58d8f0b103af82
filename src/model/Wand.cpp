#include "model/Wand.h"

#include "engine/base/EnumNames.h"
#include "model/Fit.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"

Wand::Wand() : Record("Wand") {}

std::shared_ptr<Wand> Wand::Create(Raum& room, const PlanWall& wall, int sortNum) {
    const auto made = std::make_shared<Wand>();
    made->UUID = wall.Id.Empty() ? Guid::New() : wall.Id;
    made->ParentRaum = room;
    made->SortNum = sortNum;
    made->SetPlan(wall);
    made->UWert = made->UWertOfKind();
    made->Insert();
    return made;
}

std::vector<Element*> Wand::Elemente() const {
    std::vector<Element*> all;
    for (RaumFenster& window : Fenster) all.push_back(&window);
    for (Tuer& door : Tueren) all.push_back(&door);
    for (Heizung& heater : Heizkoerper) all.push_back(&heater);
    return all;
}

std::vector<Wand*> Wand::Dahinter() const {
    const PlanWall plan = Plan();
    const auto isNear = [&](const Wand& other) {  // a quick test that rules out most walls
        return ((plan.AlongX() ? *other.m_z : *other.m_x) - plan.Line).Abs() < 2 * BACK_TO_BACK;
    };
    std::vector<Wand*> behind;
    for (const Raum& room : ParentRaum->ParentGeschoss->Raeume)
        for (Wand& other : room.RaumWaende)
            if (EntgegengesetzteAusrichtung(other.Ausrichtung, Ausrichtung) && isNear(other) &&
                SharedLength(plan, other.Plan()) > 0)
                behind.push_back(&other);
    return behind;
}

Wand* Wand::FindAt(const Decimal& along, const std::vector<Wand*>& behind) {
    const auto distance = [&](const Wand* wall) {  // where two rooms behind the wall meet, the nearer one counts
        const Interval inside = wall->Inside();
        return std::pair(Decimal::Max(0, Decimal::Max(inside.Low - along, along - inside.High)), inside.Low);
    };
    const auto nearest = std::ranges::min_element(behind, {}, distance);
    return nearest != behind.end() && distance(*nearest).first <= WALL_THICKNESS ? *nearest : nullptr;
}

Interval Wand::Inside() const {
    const PlanRoom room = ParentRaum->Plan();
    return ::Inside(room, std::size_t(std::ranges::find(room.Walls, *UUID, &PlanWall::Id) - room.Walls.begin()));
}

PlanWall Wand::Plan() const {
    const bool alongX = ::AlongX(Ausrichtung);
    const Decimal &middle = alongX ? m_x : m_z, &length = alongX ? m_sizeX : m_sizeZ, &line = alongX ? m_z : m_x;
    const Decimal half = length * 0.5_d;  // a division takes ten times as long
    return {UUID, Ausrichtung, line.Round(3), (middle - half).Round(3), (middle + half).Round(3)};
}

void Wand::SetPlan(const PlanWall& wall) {
    const PlanWall before = Plan();
    const Vector3d middle = wall.At(wall.Center(), wall.Line);
    Ausrichtung = wall.Side;
    Name = "Wand_" + std::string(EnumNames::Name(wall.Side)) + "_" + UUID->ToString();
    Laenge = wall.Length() - 2 * WALL_THICKNESS;
    m_x = middle.x;
    m_y = FLOOR_HEIGHT + WALL_HEIGHT / 2;
    m_z = middle.z;
    m_sizeX = wall.AlongX() ? wall.Length() : WALL_THICKNESS;
    m_sizeY = WALL_HEIGHT;
    m_sizeZ = wall.AlongX() ? WALL_THICKNESS : wall.Length();
    // If the wall has moved without changing its length, its windows, doors and heaters move with it.
    if (wall.Low == before.Low || wall.Length() != before.Length()) return;
    for (Element* element : Elemente())
        if (element->ErsteWand() == this) element->SetAlong(element->Along() + wall.Low - before.Low);
}

std::vector<Bauteil_Angrenzart> Wand::Angrenzarten() const {
    using enum Bauteil_Angrenzart;
    if (Angrenztyp == Bauteil_Angrenztyp::Innen) return {beheizt, unbeheizt};
    return {Aussenluft, Erdreich};
}

std::vector<std::string> Wand::Offers(const NamedValue& value) const {
    using enum Bauteil_Angrenztyp;
    if (value.Is(Angrenztyp)) return ToNames(std::vector{Innen, Aussen});
    if (value.Is(Angrenzart)) return ToNames(Angrenzarten());
    return Record::Offers(value);
}

I18n_String Wand::TextForUser(const NamedValue& value, const std::string& text) const {
    if (!value.Is(Angrenztyp)) return Record::TextForUser(value, text);
    if (text == ToName(Bauteil_Angrenztyp::Aussen)) return {"Außenwand", "External wall"};
    return {"Innenwand", "Internal wall"};
}

void Wand::FollowAngrenztyp() {
    UWert = UWertOfKind();
    Fit(Angrenzart, Angrenzarten());
}

void Wand::SetAngrenzung(const Angrenzung& value) {
    const std::optional<double> entered = UWert != UWertOfKind() ? std::optional<double>(UWert) : std::nullopt;
    Angrenztyp = value.Typ;
    Angrenzart = value.Art;
    if (entered) UWert = *entered;
}

double Wand::UWertOfKind() const {
    return Angrenztyp == Bauteil_Angrenztyp::Innen ? 2.0 : double(0.4f);  // existing files have 0.4 in single precision
}
