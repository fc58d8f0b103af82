#include "screens/room/data/BuildingDataViewController.h"

#include "reference/Typologie.h"
#include "screens/room/PropertyScreens.h"
#include "screens/room/data/TypologieFilter.h"
#include "screens/shared/Offers.h"
#include "ui/Bind.h"

static const PropertyScreen<BuildingDataViewController, Haus> BUILDING;
static const PropertyScreen<FloorDataViewController, Geschoss> STOREY;

void BuildingDataViewController::Initialize(Haus& house) {
    m_haus = house;
    Bind(
        Find<SelectionField>("Baujahr"), house.Baujahr, [&house] { return house.Baujahre(); }, AsNumber);
    Find<Button>("ButtonTypologie")->OnClick.Add(this, [this, &house] { TypologieFilter::Open(*this, house); });
    Edit(house, {"Gebäude", "Building"});
}

void BuildingDataViewController::Update() {
    const Typologie_Data& row = m_haus->Current_Typologie();
    Find<Text>("Typologie/Value")->Text = GetDescription(*m_haus->Typologie);
    Find<Text>("Baualter/Value")->Text = TypologieFilter::Baualter(row).Text();
    Find<Text>("Kategorie/Value")->Text = m_haus->Typologie_Kategorie;
    Find<Text>("Gebaeudetyp/Value")->Text = GetDescription(row.Gebaeudetyp);
}
