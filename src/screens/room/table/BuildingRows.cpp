// The rows of the building, its rooms and what these consist of.
#include "base/Numbers.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "reference/Typologie.h"
#include "screens/room/data/PartFields.h"
#include "screens/room/data/TypologieFilter.h"
#include "screens/room/table/GridRow.h"
#include "screens/shared/Offers.h"
#include "ui/Bind.h"

namespace {

std::string InTable(double number) { return Numbers::DoubleToString(number, "0.00"); }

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

REGISTER_COMPONENT(GridRecord)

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
