#include "reference/Heizkoerper.h"

#include <set>

#include "base/OfferedOrFirst.h"
#include "reference/ReadTable.h"

namespace {

// All radiators of one type and height. Panel radiators come in several Laengen, and Leistungen has their output per
// metre. Other radiators come in several Tiefen, and Leistungen has the output of one section for each; 0: not
// available.
struct Reihe {
    Radiatortyp RadiatorTyp{};
    int HKTyp = -1;
    int Hoehe = 0;
    std::vector<int> Laengen, Tiefen;
    float Exponent = 0;
    std::vector<int> Leistungen;
    bool Angeboten = true;  // false: only for houses that already have such a radiator

    float PlattenLeistung(int laenge) const { return float(Leistungen.at(0) * laenge / 1000.0); }

    static void Describe(ItemFields<Reihe>& fields) {
        fields.Property("RadiatorTyp", &Reihe::RadiatorTyp);
        fields.Property("HKTyp", &Reihe::HKTyp);
        fields.Property("Hoehe", &Reihe::Hoehe);
        fields.Property("Laengen", &Reihe::Laengen);
        fields.Property("Tiefen", &Reihe::Tiefen);
        fields.Property("Exponent", &Reihe::Exponent);
        fields.Property("Leistungen", &Reihe::Leistungen);
        fields.Property("Angeboten", &Reihe::Angeboten);
    }
};

const std::vector<Reihe>& Reihen() { return ReadTable<Reihe>("reference/heizkoerper"); }

using Katalog = std::map<Radiatortyp, std::vector<Heizung_Data>>;

Katalog MakeKatalog() {
    Katalog all;
    std::map<Radiatortyp, int> last = {{Radiatortyp::Platte, 1000},
                                       {Radiatortyp::Stahl, 2000},
                                       {Radiatortyp::Guss, 3000},
                                       {Radiatortyp::Roehrenradiator, 4000}};
    for (const Reihe& reihe : Reihen()) {
        const auto add = [&](int length, int depth, float output) {
            const int id = ++last[reihe.RadiatorTyp];
            all[reihe.RadiatorTyp].push_back({"{00000000-0000-0000-0000-00000000" + std::to_string(id) + "}", id,
                                              reihe.HKTyp, reihe.Hoehe, length, depth, reihe.Exponent, output});
        };
        if (reihe.Tiefen.empty()) {
            for (const int length : reihe.Laengen) add(length, 0, reihe.PlattenLeistung(length));
        } else {
            for (std::size_t i = 0; i < reihe.Tiefen.size(); ++i)
                if (reihe.Leistungen.at(i)) add(reihe.Laengen.at(0), reihe.Tiefen[i], float(reihe.Leistungen[i]));
        }
    }
    return all;
}

std::vector<int> Listed(const std::set<int>& values) { return {values.begin(), values.end()}; }

}

namespace BrimovaDaten {

const std::vector<Heizung_Data>& HeizungsDaten(Radiatortyp art) {
    static const Katalog ALL = MakeKatalog();
    static const std::vector<Heizung_Data> NONE;
    const auto found = ALL.find(art);
    return found == ALL.end() ? NONE : found->second;
}

std::optional<double> Heizleistung(const HeizkoerperMasse& masse) {
    if (masse.RadiatorTyp == Radiatortyp::Platte) {
        for (const Reihe& reihe : Reihen())
            if (reihe.RadiatorTyp == Radiatortyp::Platte && reihe.HKTyp == masse.HKTyp && reihe.Hoehe == masse.Hoehe &&
                reihe.Laengen.front() <= masse.Laenge)
                return reihe.PlattenLeistung(masse.Laenge);
        return std::nullopt;
    }
    for (const Heizung_Data& row : HeizungsDaten(masse.RadiatorTyp))
        if (row.Hoehe == masse.Hoehe && row.Tiefe == masse.Tiefe) return row.Leistung * float(masse.Gliederzahl);
    return std::nullopt;
}

std::vector<int> Hoehen(const HeizkoerperMasse& masse) {
    const int type = OfferedOrFirst(masse.HKTyp, PlattenTypen());
    std::set<int> heights;
    for (const Reihe& reihe : Reihen())
        if (reihe.Angeboten && reihe.RadiatorTyp == masse.RadiatorTyp &&
            (reihe.RadiatorTyp != Radiatortyp::Platte || reihe.HKTyp == type))
            heights.insert(reihe.Hoehe);
    return Listed(heights);
}

std::vector<int> Tiefen(const HeizkoerperMasse& masse) {
    if (masse.RadiatorTyp == Radiatortyp::Platte) return {};
    const int height = OfferedOrFirst(masse.Hoehe, Hoehen(masse));
    std::set<int> depths;
    for (const Heizung_Data& row : HeizungsDaten(masse.RadiatorTyp))
        if (row.Hoehe == height) depths.insert(row.Tiefe);
    return Listed(depths);
}

std::vector<int> PlattenTypen() {
    std::set<int> types;
    for (const Heizung_Data& row : HeizungsDaten(Radiatortyp::Platte)) types.insert(row.HKTyp);
    return Listed(types);
}

std::vector<int> PlattenLaengen() {
    std::set<int> lengths;
    for (const Heizung_Data& row : HeizungsDaten(Radiatortyp::Platte)) lengths.insert(row.Laenge);
    return Listed(lengths);
}

}
