#include "reference/Mischer.h"

#include "reference/ReadTable.h"

void Mischer_Data::Describe(ItemFields<Mischer_Data>& fields) {
    fields.Property("Typ", &Mischer_Data::Typ);
    fields.Property("Nennweite", &Mischer_Data::Nennweite);
    fields.Property("Kvs", &Mischer_Data::Kvs);
    fields.Property("Beschreibung", &Mischer_Data::Beschreibung);
}

namespace BrimovaDaten {

const std::vector<Mischer_Data>& MischerDaten() { return ReadTable<Mischer_Data>("reference/mischer"); }

const Mischer_Data* FindMischer(Brimova_MischerTyp typ, Brimova_Nennweite nennweite, double kvs) {
    for (const Mischer_Data& mischer : MischerDaten())
        if (mischer.Typ == typ && mischer.Nennweite == nennweite && mischer.Kvs == kvs) return &mischer;
    return nullptr;
}

}
