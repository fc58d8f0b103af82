// The rows of the building, its rooms and what these consist of.
#include "base/Numbers.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "reference/Typologie.h"
#include "screens/room/data/PartFields.h"
#include "screens/room/data/RoomChanges.h"
#include "screens/room/data/TypologieFilter.h"
#include "screens/room/table/GridRow.h"
#include "screens/shared/Offers.h"
#include "ui/Bind.h"

namespace {

std::string InTable(double number) { return Numbers::DoubleToString(number, "0.00"); }

// Shorter than on the room's own screen.
I18n_String Usage(RaumNutzungsArt usage) {
    static const I18n_String TEXTS[] = {{"Wohnraum", "Living room"},
                                        {"Schlafraum", "Bedroom"},
                                        {"Küche", "Kitchen"},
                                        {"Bad / Dusche / Umkleideraum", "Bath / shower / changing"},
                                        {"WC-Raum", "WC"},
                                        {"beheizter Nebenraum", "Heated ancillary room"},
                                        {"unbeheizter Nebenraum", "Unheated ancillary room"},
                                        {"unbeheizter Vorratsraum", "Unheated storeroom"},
                                        {"Benutzerdefiniert", "User-defined"}};
    return TEXTS[int(usage)];
}

}

class GridBuilding : public GridDataRow<Haus> {
public:
    void OnCreate() override {
        GridDataRow::OnCreate();
        for (const char* cell : {"Typologie", "Gebaeudetyp", "Baualter"})
            Find<Button>(cell)->OnClick.Add(this, [this] { TypologieFilter::Open(*this, *m_record); });
    }

protected:
    void Edit(Haus& house) override {
        Bind(
            Find<SelectionField>("Baujahr"), house.Baujahr, [&house] { return house.Baujahre(); }, AsNumber);
    }
    void Update(const Haus& house) override {
        const Typologie_Data& row = house.Current_Typologie();
        Write("Typologie", GetDescription(*house.Typologie));
        Write("Gebaeudetyp", GetDescription(row.Gebaeudetyp));
        Write("Baualter", TypologieFilter::Baualter(row).Text() + " (" + *house.Typologie_Kategorie + ")");
    }
};
REGISTER_COMPONENT(GridBuilding)

class GridRoom : public GridDataRow<Raum> {
    void Edit(Raum& room) override {
        const auto set = [this, &room](RaumNutzungsArt usage) { RoomChanges::SetNutzungsart(*this, room, usage); };
        Bind(Find<SelectionField>("Raumtyp"), BoundValue<RaumNutzungsArt>(room.Nutzungsart, set), All<RaumNutzungsArt>,
             Usage);
        Bind(Find<CustomInput>("Temperatur"), room.Temperatur);
        Bind(Find<CustomInput>("Luftwechsel"), room.Luftwechselrate);
        Bind(Find<CustomInput>("Raumhoehe"), room.Raumhoehe);
    }
    void Update(const Raum& room) override {
        const bool own = room.Nutzungsart == RaumNutzungsArt::benutzerdefiniert;
        Find<CustomInput>("Temperatur")->SetInteractable(own);
        Find<CustomInput>("Luftwechsel")->SetInteractable(own);
        Write("Geschoss", std::to_string(room.GeschossNr));
        Write("Flaeche", InTable(double(*room.Raumflaeche)));
        Write("Volumen", InTable(room.Volumen()));
    }
};
REGISTER_COMPONENT(GridRoom)

class GridWall : public GridDataRow<Wand> {
    void Edit(Wand& wall) override { PartFields::Bind(*this, wall); }
    void Update(const Wand& wall) override {
        const double length = double(wall.Inside().Length()), height = wall.ParentRaum->Raumhoehe;
        Write("Laenge", InTable(length));
        Write("Hoehe", InTable(height));
        Write("Flaeche", InTable(length * height));
    }
};
REGISTER_COMPONENT(GridWall)

// A window or a door.
class GridOpening : public GridDataRow<Oeffnung> {
    void Edit(Oeffnung& opening) override { PartFields::Bind(*this, opening); }
    void Update(const Oeffnung& opening) override { Write("Flaeche", InTable(opening.Flaeche())); }
};
REGISTER_COMPONENT(GridOpening)
