#include "data/Anlagentechnik.h"

std::shared_ptr<Anlagentechnik> Anlagentechnik::Create(const Guid& house) {
    auto plant = std::make_shared<Anlagentechnik>();
    plant->Haus_UUID = house;
    plant->WaermeErzeuger = eWaermeerzeuger::Standard_Kessel;
    plant->WaermeUebergabe = eWaermeUebergabe::Zentral;
    plant->BeheizterBereich = true;
    plant->Auslegung = eAuslegung::a_55_45;
    plant->WaermeErzeuger_Alter = DateTime(1987, 1, 1);
    plant->Brennstoff = eBrennstoff::Erdgas_E;
    plant->Leistung_Ist = 62;
    plant->Warmwassererzeugung_mit_Zirkulation = true;
    plant->Warmwassererzeugung_ueber_Solar = false;
    plant->Warmwasser_TankVolumen = 0;
    plant->Insert();
    return plant;
}
