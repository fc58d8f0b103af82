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
    const Place place = Standing();
    const Vector3d at = plan.At(along, plan.Upwards() ? plan.Line - place.Into : plan.Line + place.Into);
    m_x = at.x.Round(2);
    m_y = place.Height.Round(2);
    m_z = at.z.Round(2);
}

void Oeffnung::TakeValues(const Oeffnung& vorlage) {
    const Angrenzung behind = Angrenzungen::Of(*this, ErsteWand()->Dahinter());
    Angrenztyp = behind.Typ;
    Angrenzart = behind.Art;
    Breite = vorlage.Breite;
    Hoehe = vorlage.Hoehe;
    UWert = vorlage.UWert;
}

std::vector<Bauteil_Angrenzart> Oeffnung::Angrenzarten() const {
    using enum Bauteil_Angrenzart;
    if (Angrenztyp == Bauteil_Angrenztyp::Innen) return {beheizt, unbeheizt};
    return {Aussenluft};
}

void Oeffnung::FollowAngrenztyp() { Fit(Angrenzart, Angrenzarten()); }
