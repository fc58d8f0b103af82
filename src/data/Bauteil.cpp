#include "data/Bauteil.h"

#include <algorithm>

namespace {

struct AgeClass {
    int First, Representative;  // years
};
// By HausTypologie.
constexpr AgeClass AGE_CLASSES[] = {{0, 1900},    {1919, 1919}, {1949, 1949}, {1958, 1958},
                                    {1969, 1969}, {1979, 1979}, {1984, 1984}, {1995, 1995}};

}

std::shared_ptr<Bauteil> Bauteil::Create(const Guid& house) {
    auto envelope = std::make_shared<Bauteil>();
    envelope->Haus_UUID = house;
    envelope->UWert_Dach = envelope->UWert_ObersteGeschossDecke = envelope->UWert_AussenWand = 0.24;
    envelope->UWert_KellerDecke = 0.3;
    envelope->UWert_Fenster_Einfach = 5;
    envelope->UWert_Fenster_Doppel = 2.7;
    envelope->UWert_Fenster_Waermeschutz = 1.3;
    envelope->Daemmung_Dach = envelope->Daemmung_ObersteGeschossDecke = envelope->Daemmung_AussenWand =
        envelope->Daemmung_KellerDecke = 4;
    envelope->Baujahr = 1995;
    envelope->Insert();
    return envelope;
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
    int typology = std::size(AGE_CLASSES) - 1;
    while (typology > 0 && year < AGE_CLASSES[typology].First) --typology;
    return HausTypologie(typology);
}

int Bauteil::GetBaujahrFromTypologie(HausTypologie typology) {
    return AGE_CLASSES[std::min(std::size_t(typology), std::size(AGE_CLASSES) - 1)].Representative;
}
