#include "screens/room/data/BuildingDataViewController.h"

#include "reference/Typologie.h"
#include "screens/room/PropertyScreens.h"
#include "screens/room/data/TypologieFilter.h"

static const PropertyScreen<BuildingDataViewController, Haus> BUILDING;
static const PropertyScreen<FloorDataViewController, Geschoss> STOREY;

void BuildingDataViewController::Initialize(Haus& house) {
    m_haus = house;
    Find<Button>("ButtonTypologie")->OnClick.Add(this, [this, &house] { TypologieFilter::Open(*this, house); });
    Edit(house, {"Gebäude", "Building"});
}

void BuildingDataViewController::Update() {
    Find<I18nText>("Baualter/Value")->i18n_text = TypologieFilter::Baualter(m_haus->Current_Typologie());
}
