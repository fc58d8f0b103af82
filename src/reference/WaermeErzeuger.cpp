#include "reference/WaermeErzeuger.h"

#include "reference/ReadTable.h"

void WaermeErzeuger::Describe(ItemFields<WaermeErzeuger>& fields) {
    fields.Property("Erzeuger", &WaermeErzeuger::Erzeuger);
    fields.Property("Dezentral", &WaermeErzeuger::Dezentral);
    fields.Property("Typ", &WaermeErzeuger::Typ);
    fields.Property("Alter", &WaermeErzeuger::Alter);
    fields.Property("Brennstoffe", &WaermeErzeuger::Brennstoffe);
}

namespace BrimovaDaten {

const std::vector<WaermeErzeuger>& ErzeugerDaten() {
    static const auto ALL = [] {
        auto rows = ReadTable<WaermeErzeuger>("reference/waermeerzeuger");
        std::ranges::sort(rows, {}, &WaermeErzeuger::Erzeuger);
        return rows;
    }();
    return ALL;
}

const WaermeErzeuger& GetWaermeerzeugerByErzeuger(eWaermeerzeuger erzeuger) {
    static const WaermeErzeuger NONE;
    const auto& all = ErzeugerDaten();
    return std::size_t(erzeuger) < all.size() ? all[std::size_t(erzeuger)] : NONE;
}

std::vector<eWaermeerzeuger> ZentraleErzeuger(ErzeugerTyp typ, ErzeugerAlter alter) {
    std::vector<eWaermeerzeuger> found;
    for (const WaermeErzeuger& row : ErzeugerDaten())
        if (!row.Dezentral && row.Typ == typ && row.Alter == alter) found.push_back(row.Erzeuger);
    return found;
}

}
