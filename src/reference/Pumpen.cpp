#include "reference/Pumpen.h"

#include "reference/ReadTable.h"

void Pump_Data::Describe(ItemFields<Pump_Data>& fields) {
    fields.Property("Name", &Pump_Data::Name);
    fields.Property("Hersteller", &Pump_Data::Hersteller);
    fields.Property("Typ", &Pump_Data::Typ);
    fields.Property("Nennweite", &Pump_Data::Nennweite);
    fields.Property("Energielabel", &Pump_Data::Energielabel);
}

bool PumpenWahl::Offers(const Pump_Data& pumpe) const {
    const auto fits = [](const auto& asked, const auto& value) { return !asked || *asked == value; };
    return !AllFilterInactive() && fits(Hersteller, pumpe.Hersteller) && fits(Typ, pumpe.Typ) &&
           fits(Nennweite, pumpe.Nennweite) && fits(Energielabel, pumpe.Energielabel);
}

const std::vector<Pump_Data>& BrimovaDaten::PumpList() { return ReadTable<Pump_Data>("reference/pumpen"); }
