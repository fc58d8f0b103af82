#pragma once

#include "data/Computed.h"
#include "model/Haus.h"
#include "reference/Mischer.h"

class HeizkreisRaum;
class Heizkreispumpe;
class Raum;
class Verteiler;

// A heating circuit: the rooms that it serves, the heaters on it, its pump, and the manifolds of a floor heating.
// Radiators and floor heatings have circuits of their own. Older files may have one among the others.
class Heizkreis : public Record {
public:
    Heizkreis();
    // A new one, stored, with a name; with a pump unless the heat generator has the only one.
    static std::shared_ptr<Heizkreis> Create(Haus& house, bool fussbodenheizkreis = false);

    Parent<&Haus::Heizkreise> ParentHaus{*this, "Haus_UUID"};
    Column<std::string> Bezeichnung{*this, "Bezeichnung"};
    Column<int> Laengster_Strang{*this, "Laengster_Strang"};  // m
    Column<bool> Vorlauftemperatur_Gewuenscht{*this, "Vorlauftemperatur_Gewuenscht"};
    Column<int> Vorlauftemperatur{*this, "Vorlauftemperatur"};  // °C, if one is wanted
    Column<bool> Temperatur_ueber_Mischer{*this, "Temperatur_ueber_Mischer"};
    Column<Brimova_MischerTyp> Mischer_Typ{*this, "Mischer_Typ"};
    Column<Brimova_Nennweite> Mischer_Nennweite{*this, "Mischer_Nennweite"};
    Column<double> Mischer_Kvs{*this, "Mischer_Kvs"};
    const Mischer_Data* Mischer() const;  // none if no line of the catalogue has these values
    void SetMischer(const Mischer_Data& mischer);
    Computed<std::string> Mischer_Beschreibung{*this, "Mischer", &Heizkreis::GetMischer, &Heizkreis::ChooseMischer};
    KindColumn<bool> Fussbodenheizkreis{*this, "Fussbodenheizkreis"};

    Many<HeizkreisRaum> Raeume{*this};
    bool HasRaum(const Raum& room) const;
    void AddRaum(Raum& room);  // once

    Many<Heizung> Heizungen{*this};

    Many<::Verteiler> Verteiler{*this};
    ::Verteiler& CreateVerteiler();  // a new one, stored, with a name

    Many<Heizkreispumpe> Pumpen{*this};
    Heizkreispumpe* Pumpe() const;  // the one that counts; none if there is none
    Computed<bool> Pumpe_Vorhanden{*this, "Pumpe_Vorhanden", &Heizkreis::HasPumpe, &Heizkreis::SetPumpe_Vorhanden};
    Computed<std::string> Pumpenname{*this, "Pumpenname", &Heizkreis::GetPumpenname};

    Asked Asks(const NamedValue& value) const override;
    std::vector<std::string> Offers(const NamedValue& value) const override;
    I18n_String Reads(const NamedValue& value, const std::string& text) const override;

    // Deletes it. Rooms that would be left without a circuit go to another one, and so do its heaters if there is one
    // of the same kind. Otherwise they stay without, or are deleted too.
    void Delete(bool removeHeizungen);

private:
    std::string GetMischer() const;
    void ChooseMischer(std::string description);
    bool HasPumpe() const { return Pumpe(); }
    void SetPumpe_Vorhanden(bool there);
    std::string GetPumpenname() const;
};
