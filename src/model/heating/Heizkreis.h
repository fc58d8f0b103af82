#pragma once

#include "data/Computed.h"
#include "model/Haus.h"
#include "reference/Mischer.h"

class HeizkreisRaum;
class Heizkreispumpe;
class Raum;
class Verteiler;

// A heating circuit: the rooms that it serves, its heaters and its pump, and the manifolds of floor heatings. Radiators
// and floor heatings have separate circuits; only older files may mix them.
class Heizkreis : public Record {
public:
    Heizkreis();
    // Creates and stores a circuit with a default name, and with a pump unless the heat generator has the only pump.
    static std::shared_ptr<Heizkreis> Create(Haus& house, bool fussbodenheizkreis = false);

    Parent<&Haus::Heizkreise> ParentHaus{*this, "Haus_UUID"};
    Column<std::string> Bezeichnung{*this, "Bezeichnung"};
    Column<int> Laengster_Strang{*this, "Laengster_Strang"};  // m
    Column<bool> Vorlauftemperatur_Gewuenscht{*this, "Vorlauftemperatur_Gewuenscht"};
    Column<int> Vorlauftemperatur{*this, "Vorlauftemperatur"};  // °C; only used with Vorlauftemperatur_Gewuenscht
    Column<bool> Temperatur_ueber_Mischer{*this, "Temperatur_ueber_Mischer"};
    Column<Brimova_MischerTyp> Mischer_Typ{*this, "Mischer_Typ"};
    Column<Brimova_Nennweite> Mischer_Nennweite{*this, "Mischer_Nennweite"};
    Column<double> Mischer_Kvs{*this, "Mischer_Kvs"};
    const Mischer_Data* Mischer() const;  // nullptr if the catalogue has no mixing valve with these values
    void SetMischer(const Mischer_Data& mischer);
    Computed<std::string> Mischer_Beschreibung{*this, "Mischer", &Heizkreis::GetMischer, &Heizkreis::ChooseMischer};
    KindColumn<bool> Fussbodenheizkreis{*this, "Fussbodenheizkreis"};

    Many<HeizkreisRaum> Raeume{*this};
    bool HasRaum(const Raum& room) const;
    void AddRaum(Raum& room);  // does nothing if the circuit serves the room already

    Many<Heizung> Heizungen{*this};

    Many<::Verteiler> Verteiler{*this};
    ::Verteiler& CreateVerteiler();  // creates and stores a manifold with a default name

    Many<Heizkreispumpe> Pumpen{*this};
    Heizkreispumpe* Pumpe() const;  // the first one, or nullptr
    Computed<bool> Pumpe_Vorhanden{*this, "Pumpe_Vorhanden", &Heizkreis::HasPumpe, &Heizkreis::SetPumpe_Vorhanden};
    Computed<std::string> Pumpenname{*this, "Pumpenname", &Heizkreis::GetPumpenname};

    FieldMode FieldModeOf(const NamedValue& value) const override;
    std::vector<std::string> Offers(const NamedValue& value) const override;
    I18n_String TextForUser(const NamedValue& value, const std::string& text) const override;

    // Deletes the circuit. Rooms that would be left without a circuit join another one. The heaters are deleted with
    // `removeHeizungen`; otherwise they join another circuit of the same kind, or stay without a circuit.
    void Delete(bool removeHeizungen);

private:
    std::string GetMischer() const;
    void ChooseMischer(std::string description);
    bool HasPumpe() const { return Pumpe(); }
    void SetPumpe_Vorhanden(bool there);
    std::string GetPumpenname() const;
};
