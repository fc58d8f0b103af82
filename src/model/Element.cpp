#include "model/Element.h"

#include "model/Angrenzung.h"
#include "model/Fit.h"
#include "model/Oeffnung.h"

Decimal Element::Along() const {
    const Wand* wall = ErsteWand();
    return wall && AlongX(wall->Ausrichtung) ? m_x : m_z;
}

void Element::SetAlong(const Decimal& along) {
    const Wand* wall = ErsteWand();
    if (!wall) return;
    const PlanWall plan = wall->Plan();
    const Place place = FixedPlace();
    const Vector3d at = plan.At(along, plan.FacesUpOrRight() ? plan.Line - place.Into : plan.Line + place.Into);
    m_x = at.x.Round(2);
    m_y = place.Height.Round(2);
    m_z = at.z.Round(2);
}

void Element::TakeValues(const Element& vorlage) {
    DataRow values = vorlage.Row();
    std::erase_if(values,
                  [](const auto& value) { return value.first == "IsVorlage" || value.first == "Vorlage_Haus_UUID"; });
    Load(values);
}

void Oeffnung::SetWandDahinter(Wand* next) {
    Wand* const wall = ErsteWand();
    SetWaende(wall, next);
    std::vector<Wand*> facing = wall->Dahinter();
    std::erase_if(facing, [plan = wall->Plan()](const Wand* other) { return !Facing(plan, other->Plan()); });
    const Angrenzung behind = Angrenzungen::Of(*this, facing);
    Angrenztyp = behind.Typ;
    Angrenzart = behind.Art;
}

std::vector<Bauteil_Angrenzart> Oeffnung::Angrenzarten() const {
    using enum Bauteil_Angrenzart;
    if (Angrenztyp == Bauteil_Angrenztyp::Innen) return {beheizt, unbeheizt};
    return {Aussenluft};
}

void Oeffnung::FollowAngrenztyp() { Fit(Angrenzart, Angrenzarten()); }

std::vector<std::string> Oeffnung::Offers(const NamedValue& value) const {
    using enum Bauteil_Angrenztyp;
    if (value.Is(Angrenztyp) && Bauteil() == Brimova_Bauteil::Tuer) return ToNames(std::vector{Innen, Aussen});
    if (value.Is(Angrenzart)) return ToNames(Angrenzarten());
    return Record::Offers(value);
}

I18n_String Oeffnung::TextForUser(const NamedValue& value, const std::string& text) const {
    if (!value.Is(Angrenztyp)) return Record::TextForUser(value, text);
    const bool outer = text == ToName(Bauteil_Angrenztyp::Aussen);
    if (Bauteil() == Brimova_Bauteil::Tuer)
        return outer ? I18n_String("Außentür", "External door") : I18n_String("Innentür", "Internal door");
    return outer ? I18n_String("Außenfenster", "External window") : I18n_String("Innenfenster", "Internal window");
}
