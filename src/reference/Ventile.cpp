#include "reference/Ventile.h"

#include "base/OfferedOrFirst.h"
#include "reference/ReadTable.h"

namespace {

// An entry of the valve catalogue: a type of valve with its available sizes.
struct Ventil_Data {
    bool Fussbodenheizung = false, Ruecklauf = false;
    std::string Hersteller, Typ;
    std::vector<VentilGroesse> Groessen;

    bool Fits(const VentilStelle& stelle) const {
        const bool inserted = stelle.Ventileinsatz && !stelle.Ruecklauf;
        const VentilGroesse size = inserted ? VentilGroesse::Ventileinsatz
                                            : OfferedOrFirst(stelle.Groesse, BrimovaDaten::VentilGroessen(stelle));
        return Fussbodenheizung == stelle.Fussbodenheizung && Ruecklauf == stelle.Ruecklauf &&
               std::ranges::count(Groessen, size);
    }
    static void Describe(ItemFields<Ventil_Data>& fields) {
        fields.Property("Fussbodenheizung", &Ventil_Data::Fussbodenheizung);
        fields.Property("Ruecklauf", &Ventil_Data::Ruecklauf);
        fields.Property("Hersteller", &Ventil_Data::Hersteller);
        fields.Property("Typ", &Ventil_Data::Typ);
        fields.Property("Groessen", &Ventil_Data::Groessen);
    }
};

const std::vector<Ventil_Data>& Ventile() { return ReadTable<Ventil_Data>("reference/ventile"); }

constexpr std::string_view OTHER_MAKER = "Anderer Hersteller", ANY_TYPE = "Automatisch";

}

namespace BrimovaDaten {

std::vector<VentilGroesse> VentilGroessen(const VentilStelle& stelle) {
    using enum VentilGroesse;
    if (stelle.Ventileinsatz && !stelle.Ruecklauf) return {DN_15_1_2};
    if (!stelle.Fussbodenheizung) return {DN_10_3_8, DN_15_1_2, DN_20_3_4};
    if (stelle.Ruecklauf) return {DN_15_1_2};
    return {DN_15_1_2, DN_20_3_4};
}

std::vector<std::string> VentilHersteller(const VentilStelle& stelle) {
    std::vector<std::string> makers{std::string(OTHER_MAKER)};
    for (const Ventil_Data& ventil : Ventile())
        if (ventil.Fits(stelle) && makers.back() != ventil.Hersteller) makers.push_back(ventil.Hersteller);
    return makers;
}

std::vector<std::string> VentilTypen(const VentilStelle& stelle, std::string_view hersteller) {
    std::vector<std::string> types{std::string(ANY_TYPE)};
    for (const Ventil_Data& ventil : Ventile())
        if (ventil.Hersteller == hersteller && ventil.Fits(stelle)) types.push_back(ventil.Typ);
    return types;
}

}
