// The rows of the heating system.
#include "base/Numbers.h"
#include "model/heating/Heizung.h"
#include "screens/heating/HeaterFields.h"
#include "screens/heating/PlantFields.h"
#include "screens/heating/PumpFields.h"
#include "screens/heating/PumpenFilter.h"
#include "screens/room/table/GridRow.h"
#include "screens/shared/Offers.h"

static bool HasOnePump(const Waermeerzeuger& generator) {
    return generator.Anlagentyp == Gebaeude_Anlagentyp::Differenzdruckregler_pro_Strang;
}

class GridHeatGenerator : public GridDataRow<Waermeerzeuger> {
    void Edit(Waermeerzeuger& generator) override {
        PlantFields::BindQuelle(Find<SelectionField>("Quelle"), generator);
        Bind(Find<CustomInput>("MaxTemp"), generator.MaxKesseltemperatur);
        PlantFields::BindAnlagentyp(Find<SelectionField>("Anlagentyp"), generator,
                                    [&generator] { RoomManager::Screen->Select(generator); });
        PumpFields::BindPumpe(Find<Toggle>("ButtonPumpe/Checkbox"), generator);
    }
    void Update(const Waermeerzeuger& generator) override { Find("ButtonPumpe")->Active = HasOnePump(generator); }
};
REGISTER_COMPONENT(GridHeatGenerator)

class GridHeaterCircuit : public GridDataRow<Heizkreis> {
    void Edit(Heizkreis& circuit) override {
        Bind(Find<CustomInput>("LaengsterStrang"), circuit.Laengster_Strang);
        Bind(Find<Toggle>("ButtonVorlauf/Checkbox"), circuit.Vorlauftemperatur_Gewuenscht);
        Bind(Find<CustomInput>("Vorlauf"), circuit.Vorlauftemperatur);
        Bind(Find<Toggle>("ButtonMischer/Checkbox"), circuit.Temperatur_ueber_Mischer);
        PlantFields::BindMischer(Find<SelectionField>("Mischer"), circuit);
        PumpFields::BindPumpe(Find<Toggle>("ButtonPumpe/Checkbox"), circuit);
    }
    void Update(const Heizkreis& circuit) override {
        Find("Vorlauf")->Active = *circuit.Vorlauftemperatur_Gewuenscht;
        Find("Mischer")->Active = *circuit.Temperatur_ueber_Mischer;
        Find("ButtonPumpe")->Active = !HasOnePump(circuit.ParentHaus->Waermeerzeuger());
    }
};
REGISTER_COMPONENT(GridHeaterCircuit)

class GridPump : public GridDataRow<Heizkreispumpe> {
public:
    void OnCreate() override {
        GridDataRow::OnCreate();
        for (const char* cell : {"Name", "Hersteller", "Typ", "Nennweite", "Energielabel"})
            Find<Button>(cell)->OnClick.Add(this, [this] { PumpenFilter::Open(*this, *m_record); });
    }

protected:
    void Edit(Heizkreispumpe& pump) override {
        Bind(Find<Toggle>("ButtonAustauschbar/chkAustauschbar"), pump.Austauschbar);
    }
    void Update(const Heizkreispumpe& pump) override {
        Write("Name", pump.Name);
        Write("Hersteller", pump.Hersteller);
        Write("Typ", GetDescription(*pump.Typ));
        Write("Nennweite", GetDescription(*pump.Nennweite));
        Write("Energielabel", GetDescription(*pump.Energielabel));
    }
};
REGISTER_COMPONENT(GridPump)

class GridHeating : public GridDataRow<Heizung> {
    void Edit(Heizung& heater) override {
        Bind(Find<SelectionField>("Art"), heater.RadiatorTyp, All<Radiatortyp>, Described);
        HeaterFields::BindAnschluss(*this, heater);
        Bind(Find<Toggle>("Austauschbar/Checkbox"), heater.Austauschbar);
    }
    void Update(const Heizung& heater) override {
        const bool known = !heater.IstFussbodenheizung();
        Write("Leistung", known ? Numbers::DoubleToString(heater.Leistung, "0.##") : "-");
        Find("Leistung/Unit")->Active = known;
    }
};
REGISTER_COMPONENT(GridHeating)

class GridDistributor : public GridDataRow<Verteiler> {
    void Edit(Verteiler& manifold) override {
        PlantFields::BindInnendurchmesser(Find<SelectionField>("Innendurchmesser"), manifold);
        Bind(Find<CustomInput>("Zuleitung"), manifold.Zuleitung);
    }
    void Update(const Verteiler& manifold) override {
        Find<CustomInput>("Anschlusszahl")->SetValue(double(manifold.Heizungen.size()));
    }
};
REGISTER_COMPONENT(GridDistributor)
