#include "energy/Bauteil.h"

#include "engine/base/EnumTable.h"

namespace {

struct AgeClass {
    int First, Representative;                  // years
    double Roof, Ceiling, Wall, CellarCeiling;  // U-values
};
constexpr EnumTable<HausTypologie, AgeClass> AGE_CLASSES({{0, 1900, 2.6, 1, 1.7, 1.2},
                                                          {1919, 1919, 1.4, 0.8, 1.7, 1.2},
                                                          {1949, 1949, 1.4, 0.8, 1.4, 1.5},
                                                          {1958, 1958, 1.4, 0.8, 1.4, 1},
                                                          {1969, 1969, 0.8, 0.6, 1, 1},
                                                          {1979, 1979, 0.5, 0.4, 0.8, 0.8},
                                                          {1984, 1984, 0.4, 0.3, 0.6, 0.6},
                                                          {1995, 1995, 0.3, 0.3, 0.5, 0.6}});
constexpr int OLDEST_YEAR = 1850;  // on offer

}

Bauteil::Bauteil() : Record("Bauteil") {}

void Bauteil::Create(Energiehaus& house) {
    const auto envelope = std::make_shared<Bauteil>();
    envelope->ParentHaus = house;
    envelope->SetUValues(0.24, 0.24, 0.24, 0.3);
    envelope->Daemmung_Dach = envelope->Daemmung_ObersteGeschossDecke = envelope->Daemmung_AussenWand =
        envelope->Daemmung_KellerDecke = 4;
    envelope->Baujahr = 1995;
    envelope->Insert();
}

void Bauteil::SetUValues(double roof, double ceiling, double wall, double cellarCeiling) {
    UWert_Dach = roof;
    UWert_ObersteGeschossDecke = ceiling;
    UWert_AussenWand = wall;
    UWert_KellerDecke = cellarCeiling;
    UWert_Fenster_Einfach = 5;  // windows have the same U-values in all age classes
    UWert_Fenster_Doppel = 2.7;
    UWert_Fenster_Waermeschutz = 1.3;
}

void Bauteil::SetTypologie(HausTypologie typology) {
    const AgeClass& usual = AGE_CLASSES[typology];
    Baujahr = usual.Representative;
    SetUValues(usual.Roof, usual.Ceiling, usual.Wall, usual.CellarCeiling);
}

void Bauteil::StepBaujahr(bool younger) {
    const HausTypologie next{int(*Typologie) + (younger ? 1 : -1)};
    if (EnumNames::IsMember(next)) Baujahr = GetBaujahrFromTypologie(next);
}

void Bauteil::Load(const DataRow& row) {
    DataRow read = row;
    for (auto& [column, value] : read)
        if (column == "Baujahr")
            if (const auto number = Numbers::Parse<int>(TextOf(value)); number && *number >= 0 && *number <= 7)
                value = GetBaujahrFromTypologie(HausTypologie(*number));
    Record::Load(read);
}

HausTypologie Bauteil::GetTypologieFromBaujahr(int year) {
    int typology = EnumNames::COUNT<HausTypologie> - 1;
    while (typology > 0 && year < AGE_CLASSES[HausTypologie(typology)].First) --typology;
    return HausTypologie(typology);
}

int Bauteil::GetBaujahrFromTypologie(HausTypologie typology) {
    return EnumNames::IsMember(typology) ? AGE_CLASSES[typology].Representative : 1995;
}

// The thickness of an insulation can only be entered while the insulation is ticked.
FieldMode Bauteil::FieldModeOf(const NamedValue& value) const {
    if (value.Is(Daemmung_Dach)) return EditableOrLocked(isDaemmung_Dach);
    if (value.Is(Daemmung_ObersteGeschossDecke)) return EditableOrLocked(isDaemmung_ObersteGeschossDecke);
    if (value.Is(Daemmung_AussenWand)) return EditableOrLocked(isDaemmung_AussenWand);
    if (value.Is(Daemmung_KellerDecke)) return EditableOrLocked(isDaemmung_KellerDecke);
    return FieldMode::Editable;
}

std::vector<std::string> Bauteil::Offers(const NamedValue& value) const {
    return value.Is(Baujahr) ? YearsBackTo(OLDEST_YEAR) : Record::Offers(value);
}
