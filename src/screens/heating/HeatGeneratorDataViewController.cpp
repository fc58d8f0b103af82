#include "screens/heating/HeatGeneratorDataViewController.h"

#include "base/DateTime.h"
#include "engine/resources/Load.h"
#include "screens/heating/PlantFields.h"
#include "screens/heating/PumpFields.h"
#include "screens/room/PropertyScreens.h"
#include "screens/shared/Offers.h"

static const PropertyScreen<HeatGeneratorDataViewController, Waermeerzeuger> ENTRY;

namespace {

constexpr int BEFORE_1950 = 1949;

std::vector<int> Baujahre() {
    std::vector<int> years;
    for (int year = DateTime::Now().Year(); year >= BEFORE_1950; --year) years.push_back(year);
    return years;
}

}

void HeatGeneratorDataViewController::Initialize(Waermeerzeuger& generator) {
    m_waermeerzeuger = generator;
    PlantFields::BindQuelle(Find<SelectionField>("SelectionQuelle"), generator);
    Bind(Find<InputField>("InputHersteller"), generator.Hersteller);
    Bind(Find<InputField>("InputTyp"), generator.Typ);
    Bind(Find<SelectionField>("SelectionBaujahr"), generator.Baujahr, Baujahre,
         [](int year) { return year == BEFORE_1950 ? I18n_String("vor 1950", "before 1950") : AsNumber(year); });
    Bind(Find<Toggle>("chkBrennwert"), generator.Brennwert);
    Bind(Find<CustomInput>("InputMaxKesselTemp"), generator.MaxKesseltemperatur);
    Bind(Find<CustomInput>("InputMaxVorlaufTemp"), generator.MaxVorlauftemperatur);
    Bind(Find<CustomInput>("InputMaxRuecklaufTemp"), generator.MaxRuecklauftemperatur);
    Bind(Find<Toggle>("chkMindestvorlauf"), generator.MindestvorlaufGefordert);
    Bind(Find<CustomInput>("InputMinVorlaufTemp"), generator.MindestvorlaufTemperatur);
    PlantFields::BindAnlagentyp(Find<SelectionField>("SelectionAnlagentyp"), generator);
    PumpFields::BindPumpe(*this, generator);
    Edit(generator, {"Wärmeerzeuger", "Heat generator"});
}

void HeatGeneratorDataViewController::Update() {
    const Waermeerzeuger& generator = *m_waermeerzeuger;
    const bool boiler = generator.Waermequelle == Waermequelle::Heizkessel;
    Find("ErzeugerDatenPanel")->Active = boiler;
    Find("InputMaxKesselTemp")->Active = boiler;
    Find("InputMaxVorlaufTemp")->Active = !boiler;
    Find("InputMaxRuecklaufTemp")->Active = !boiler;
    Find("InputMinVorlaufTemp")->Active = *generator.MindestvorlaufGefordert;
    Find<Image>("ImageAnlagentyp")->Sprite =
        Load<Sprite>("Anlagentyp" + std::to_string(int(*generator.Anlagentyp) + 1));
    PumpFields::ShowPumpe(*this, generator,
                          generator.Anlagentyp == Gebaeude_Anlagentyp::Differenzdruckregler_pro_Strang);
}
