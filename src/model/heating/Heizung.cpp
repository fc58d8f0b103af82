#include "model/heating/Heizung.h"

#include "base/DefaultName.h"
#include "data/Transaction.h"
#include "model/Fit.h"
#include "model/WallSpace.h"
#include "model/heating/HeizkreisRaum.h"

namespace {

constexpr double EXPONENT = 1.3f;  // of all radiators but special designs; single precision, as in existing files

::Heizkreis& NewHeizkreis(Raum& room, bool floorHeating) {
    const auto made = ::Heizkreis::Create(*room.ParentGeschoss->ParentHaus, floorHeating);
    made->AddRaum(room);
    return *made;
}

}

Heizung::Heizung() : Element("Heizung") {}

std::shared_ptr<Heizung> Heizung::Create(::Wand& wall, const Decimal& along, bool automatik) {
    Raum& room = *wall.ParentRaum;
    Transaction transaction;
    ::Heizkreis* circuit = nullptr;
    for (const HeizkreisRaum& link : room.Heizkreise)
        if (!circuit && (automatik || link.Heizkreis->Fussbodenheizkreis == FUSSBODEN_VORLAGE_ACTIVE))
            circuit = link.Heizkreis.Raw();
    if (!circuit && !automatik) circuit = &NewHeizkreis(room, FUSSBODEN_VORLAGE_ACTIVE);
    const bool floorHeating = circuit && circuit->Fussbodenheizkreis;

    const auto made = std::make_shared<Heizung>();
    made->TakeValues(Vorlage(*room.ParentGeschoss->ParentHaus, floorHeating));
    made->Entfernung = HeizkoerperDistanceToPump::mittel;
    made->Wand = wall;
    made->SetNames(room.Heizkoerper().size() + 1);
    made->Heizkreis = circuit;
    made->UpdateVerteiler();
    made->UpdateHeizFlaeche();
    made->FollowMasse();  // presets of older files may have dimensions that the catalogue lacks
    made->SetAlong(along);
    made->Insert();
    room.Beheizt = true;
    transaction.Commit();
    return made;
}

std::shared_ptr<Heizung> Heizung::CreateVorlage(Haus& house, bool fussbodenheizung) {
    const auto made = std::make_shared<Heizung>();
    made->Vorlage_Haus = house;
    made->IsVorlage = true;
    if (fussbodenheizung) made->RadiatorTyp = Radiatortyp::Fussbodenheizung;
    made->Bezeichnung = fussbodenheizung ? "Fussbodenheizung Vorlage" : "Heizkörper Vorlage";
    made->Hoehe = 280;
    made->Laenge = 280;
    made->Tiefe = 250;
    made->Gliederzahl = 1;
    made->HKTyp = 10;
    made->Exponent = EXPONENT;
    made->Leistung = 75;
    made->Estrichueberdeckung = 45;
    made->Innendurchmesser = 12;
    made->Verlegeabstand = 5;
    made->Flaeche = 1;
    made->Vorlaufventil_Groesse = made->Ruecklaufventil_Groesse = VentilGroesse::DN_15_1_2;
    made->Vorlaufventil_Hersteller = made->Ruecklaufventil_Hersteller = "Danfoss";
    made->Vorlaufventil_Typ = made->Ruecklaufventil_Typ = "RA-DV(mit RA 2000 Fühler)";
    made->Vorlaufventil_Bauform = made->Ruecklaufventil_Bauform = VentilBauform::Durchgang;
    made->Austauschbar = true;
    made->Insert();
    return made;
}

Heizung& Heizung::Vorlage(const Haus& house, bool fussbodenheizung) {
    for (Heizung& vorlage : house.HeizungVorlagen)
        if (vorlage.IstFussbodenheizung() == fussbodenheizung) return vorlage;
    throw std::logic_error("the house has no such preset");
}

void Heizung::SetNames(std::size_t number) {
    const bool floorHeating = IstFussbodenheizung();
    Bezeichnung = DefaultName(
        floorHeating ? I18n_String("Fußbodenheizung", "Floor heating") : I18n_String("Heizkörper", "Heater"), number);
    Kurzbezeichnung = DefaultName(floorHeating ? "FBH" : "HK", number);
}

bool Heizung::NeedsNewHeizkreis(Radiatortyp art) const {
    const bool floorHeating = art == Radiatortyp::Fussbodenheizung;
    return floorHeating != IstFussbodenheizung() && Heizkreis && Heizkreis->Fussbodenheizkreis != floorHeating &&
           Heizkreis->Heizungen.size() > 1;
}

void Heizung::ChangeArt(Radiatortyp art) {
    const bool floorHeating = art == Radiatortyp::Fussbodenheizung;
    if (floorHeating == IstFussbodenheizung()) {
        RadiatorTyp = art;
        return;
    }

    Transaction transaction;
    RejoinHeizkreis();
    if (Heizkreis->Fussbodenheizkreis != floorHeating) {
        if (NeedsNewHeizkreis(art))
            Heizkreis = NewHeizkreis(*Wand->ParentRaum, floorHeating);
        else
            Heizkreis->Fussbodenheizkreis = floorHeating;
    }
    if (!floorHeating && !Heizkreis->Fussbodenheizkreis)
        for (::Verteiler& manifold : Heizkreis->Verteiler) manifold.Delete();
    RadiatorTyp = art;
    const std::string name = *Bezeichnung;
    SetNames(1);
    if (!IsDefaultName(name) || IsDefaultName(name, "R"))
        Bezeichnung = name;  // the user's name stays, even "R2": only rooms are named so by default
    FitVorlaufventil();
    FitRuecklaufventil();
    WallSpace::Settle(*this);  // floor heatings and radiators collide with different elements
    transaction.Commit();
}

void Heizung::KopiereWerte(const Heizung& other) {
    Transaction transaction;
    Raum& room = *Wand->ParentRaum;
    if (other.Heizkreis && other.Heizkreis->ParentHaus == room.ParentGeschoss->ParentHaus.Raw()) {
        other.Heizkreis->AddRaum(room);
        Heizkreis = other.Heizkreis;
    }
    ChangeArt(other.RadiatorTyp);
    const Lock::Holder copying = m_isCopying.Hold();
    const auto take = [&](const auto&... values) { (FindValue(values.Name()).Enter(values.Text()), ...); };
    take(other.HKTyp, other.Hoehe, other.Tiefe, other.Laenge, other.Gliederzahl, other.Exponent, other.Normtemperatur,
         other.Leistung, other.Entfernung, other.Fussbodenaufbau, other.Estrichueberdeckung, other.Innendurchmesser,
         other.Bodenbelag, other.Verlegeabstand, other.Flaeche, other.Austauschbar, other.Ventileinsatz,
         other.Vorlaufventil_Voreinstellbar, other.Vorlaufventil_Groesse, other.Vorlaufventil_Hersteller,
         other.Vorlaufventil_Typ, other.Vorlaufventil_Bauform, other.Ruecklaufventil_Voreinstellbar,
         other.Ruecklaufventil_Groesse, other.Ruecklaufventil_Hersteller, other.Ruecklaufventil_Typ,
         other.Ruecklaufventil_Bauform);
    transaction.Commit();
}

std::vector<::Heizkreis*> Heizung::Heizkreise() const {
    std::vector<::Heizkreis*> circuits;
    for (const HeizkreisRaum& link : Wand->ParentRaum->Heizkreise)
        if (link.Heizkreis->Fussbodenheizkreis == IstFussbodenheizung()) circuits.push_back(link.Heizkreis.Raw());
    return circuits;
}

FieldMode Heizung::FieldModeOf(const NamedValue& value) const {
    using enum Radiatortyp;
    const bool panel = RadiatorTyp == Platte, special = RadiatorTyp == Sonderbauform, floor = IstFussbodenheizung();
    const bool sections = !panel && !special && !floor;
    if (value.Is(RadiatorTyp)) return EditableOrHidden(!IsVorlage || !floor);
    if (value.Is(HKTyp, Laenge)) return EditableOrHidden(panel);
    if (value.Is(Hoehe)) return EditableOrHidden(panel || sections);
    if (value.Is(Tiefe, Gliederzahl)) return EditableOrHidden(sections);
    if (value.Is(Exponent, Normtemperatur)) return EditableOrHidden(special);
    if (value.Is(Leistung)) return floor || (IsVorlage && !special) ? FieldMode::Hidden : EditableOrLocked(special);
    if (value.Is(Fussbodenaufbau, Estrichueberdeckung, Innendurchmesser, Bodenbelag, Verlegeabstand, Flaeche,
                 Verteiler))
        return EditableOrHidden(floor);
    if (value.Is(Entfernung, Austauschbar)) return EditableOrHidden(!floor);
    if (value.Is(Ventileinsatz, Vorlaufventil_Groesse, Vorlaufventil_Hersteller, Vorlaufventil_Typ,
                 Vorlaufventil_Bauform))
        return EditableOrLocked(Vorlaufventil_Voreinstellbar);
    if (value.Is(Ruecklaufventil_Groesse, Ruecklaufventil_Hersteller, Ruecklaufventil_Typ, Ruecklaufventil_Bauform))
        return EditableOrLocked(Ruecklaufventil_Voreinstellbar);
    return Record::FieldModeOf(value);
}

std::vector<std::string> Heizung::Offers(const NamedValue& value) const {
    using namespace BrimovaDaten;
    std::vector<std::string> offered;
    if (value.Is(RadiatorTyp)) {
        offered = RadiatorTyp.Members();
        // Floor heatings have their own preset.
        if (IsVorlage) std::erase(offered, ToName(Radiatortyp::Fussbodenheizung));
    }
    if (value.Is(HKTyp)) return ToNames(PlattenTypen());
    if (value.Is(Hoehe)) return ToNames(Hoehen(Masse()));
    if (value.Is(Tiefe)) return ToNames(Tiefen(Masse()));
    if (value.Is(Laenge)) return ToNames(PlattenLaengen());
    if (value.Is(Verlegeabstand))
        return ToNames(std::vector<double>{5, 7.5, 10, 12.5, 15, 20, 22.5, 25, 30, 35, 37.5, 40});
    if (value.Is(Vorlaufventil_Groesse)) return ToNames(VentilGroessen(Vorlaufventil()));
    if (value.Is(Vorlaufventil_Hersteller)) return VentilHersteller(Vorlaufventil());
    if (value.Is(Vorlaufventil_Typ)) return VentilTypen(Vorlaufventil(), *Vorlaufventil_Hersteller);
    if (value.Is(Ruecklaufventil_Groesse)) return ToNames(VentilGroessen(Ruecklaufventil()));
    if (value.Is(Ruecklaufventil_Hersteller)) return VentilHersteller(Ruecklaufventil());
    if (value.Is(Ruecklaufventil_Typ)) return VentilTypen(Ruecklaufventil(), *Ruecklaufventil_Hersteller);
    if (value.Is(Heizkreis))
        for (const ::Heizkreis* circuit : Heizkreise()) offered.push_back(ToName(*circuit->UUID));
    if (value.Is(Verteiler) && Heizkreis)
        for (const ::Verteiler& manifold : Heizkreis->Verteiler) offered.push_back(ToName(*manifold.UUID));
    return offered;
}

::Heizkreis& Heizung::OtherHeizkreis() const {
    if (const auto own = Heizkreise(); !own.empty()) return *own.front();
    Raum& room = *Wand->ParentRaum;
    for (::Heizkreis& circuit : room.ParentGeschoss->ParentHaus->Heizkreise)
        if (circuit.Fussbodenheizkreis == IstFussbodenheizung()) {
            circuit.AddRaum(room);
            return circuit;
        }
    return NewHeizkreis(room, IstFussbodenheizung());
}

void Heizung::RejoinHeizkreis() {
    if (!Heizkreis) Heizkreis = OtherHeizkreis();
}

void Heizung::UpdateVerteiler() {
    const bool joins = IstFussbodenheizung() && Heizkreis && Heizkreis->Fussbodenheizkreis;
    if (joins && Verteiler && Verteiler->Heizkreis == Heizkreis.Raw()) return;
    if (joins && Heizkreis->Verteiler.empty()) Heizkreis->CreateVerteiler();
    Verteiler = joins ? &Heizkreis->Verteiler.front() : nullptr;
}

void Heizung::FollowArt() {
    UpdateVerteiler();
    UpdateHeizFlaeche();
    if (RadiatorTyp == Radiatortyp::Sonderbauform) {
        Leistung = 0;
    } else {  // Exponent and Normtemperatur can only be entered for special designs
        Exponent = EXPONENT;
        Normtemperatur = HeizkoerperNormtemperatur::_75_65_20;
    }
    FitMasse();
}

void Heizung::UpdateHeizFlaeche() {
    if (!IstFussbodenheizung()) {
        Flaeche = 1;
    } else if (Wand) {
        const Raum& room = *Wand->ParentRaum;
        double free = double(*room.Raumflaeche);
        for (const Heizung* other : room.Heizkoerper())
            if (other != this && other->IstFussbodenheizung()) free -= other->Flaeche;
        Flaeche = double(Decimal(std::max(0.0, free)).Round(4));  // 4.9, not 4.8999999999999995
    }
}

void Heizung::FillFloor() {
    if (IstFussbodenheizung() && Flaeche == 0) UpdateHeizFlaeche();
}

void Heizung::FitMasse() {
    if (m_isCopying) return;
    if (RadiatorTyp == Radiatortyp::Platte) {
        Fit(HKTyp, BrimovaDaten::PlattenTypen());
        // Only panels that are too short need another length: the output of longer ones is known, on offer or not.
        if (const int shortest = BrimovaDaten::PlattenLaengen().front(); Laenge < shortest) Laenge = shortest;
    }
    Fit(Hoehe, BrimovaDaten::Hoehen(Masse()));
    Fit(Tiefe, BrimovaDaten::Tiefen(Masse()));
    if (const auto power = BrimovaDaten::Heizleistung(Masse())) Leistung = *power;
}

void Heizung::FollowMasse() {
    if (const auto power = BrimovaDaten::Heizleistung(Masse()))
        Leistung = *power;
    else
        FitMasse();
}

void Heizung::FitVorlaufventil() {
    if (m_isCopying) return;
    Fit(Vorlaufventil_Groesse, BrimovaDaten::VentilGroessen(Vorlaufventil()));
    Fit(Vorlaufventil_Hersteller, BrimovaDaten::VentilHersteller(Vorlaufventil()));
    Fit(Vorlaufventil_Typ, BrimovaDaten::VentilTypen(Vorlaufventil(), *Vorlaufventil_Hersteller));
}

void Heizung::FitRuecklaufventil() {
    if (m_isCopying) return;
    Fit(Ruecklaufventil_Groesse, BrimovaDaten::VentilGroessen(Ruecklaufventil()));
    Fit(Ruecklaufventil_Hersteller, BrimovaDaten::VentilHersteller(Ruecklaufventil()));
    Fit(Ruecklaufventil_Typ, BrimovaDaten::VentilTypen(Ruecklaufventil(), *Ruecklaufventil_Hersteller));
}
