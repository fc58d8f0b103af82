#include "Catalogues.h"
#include "reference/Heizkoerper.h"
#include "reference/Mischer.h"
#include "reference/Pumpen.h"
#include "reference/Ventile.h"

namespace {

using enum Radiatortyp;
using enum VentilGroesse;
using Sizes = std::vector<int>;
using Texts = std::vector<std::string>;

TEST_F(Catalogues, MixingValvesAreFoundByTypeSizeAndKvs) {
    const auto& all = BrimovaDaten::MischerDaten();
    ASSERT_EQ(all.size(), 14);
    EXPECT_EQ(all.front().Beschreibung, "Keine Angaben");
    EXPECT_EQ(all.back().Beschreibung, "Benutzerdefiniert");
    for (const Mischer_Data& mixer : all)
        EXPECT_EQ(BrimovaDaten::FindMischer(mixer.Typ, mixer.Nennweite, mixer.Kvs), &mixer);
    EXPECT_EQ(BrimovaDaten::FindMischer(Brimova_MischerTyp::Drei_Wege, Brimova_Nennweite::DN25, 6.3), &all[3]);
    EXPECT_EQ(BrimovaDaten::FindMischer(Brimova_MischerTyp::Drei_Wege, Brimova_Nennweite::DN15, 6.3), nullptr);
}

TEST_F(Catalogues, PumpsAreOfferedByRequirements) {
    using enum Brimova_PumpenTyp;
    using enum Brimova_Nennweite;
    const auto& all = BrimovaDaten::PumpList();
    ASSERT_EQ(all.size(), 473);
    EXPECT_EQ(all[0], (Pump_Data{"Biral A 12 2''x170mm", "Biral", geregelt, DN32, Energielabel::A}));
    EXPECT_EQ(all[238], (Pump_Data{"Grundfos Alpha2 32-40 (Drehzahlstufe I-III)", "Grundfos", geregelt_einstellbar,
                                   DN33, Energielabel::A}));
    EXPECT_EQ(all[472], (Pump_Data{"Wilo-TOP-S 30/7 3~", "Wilo-TOP-S", einstellbar, DN30, Energielabel::D}));

    const struct {
        PumpenWahl asked;
        int count;
    } CASES[] = {
        {{}, 0},
        {{.Hersteller = "Wilo"}, 29},  // without series listed as makers, such as Wilo-TOP-S
        {{.Typ = geregelt}, 287},
        {{.Nennweite = None}, 83},
        {{.Energielabel = Energielabel::A_PP}, 9},
        {{.Hersteller = "Brötje", .Typ = einstellbar}, 22},
        {{.Hersteller = "Vaillant", .Nennweite = DN25}, 0},
    };
    for (const auto& [asked, count] : CASES)
        EXPECT_EQ(std::ranges::count_if(all, [&](const Pump_Data& pump) { return asked.Offers(pump); }), count);
}

TEST_F(Catalogues, TheOutputOfRadiatorsFollowsFromTheirSize) {
    const struct {
        Radiatortyp kind;
        std::size_t radiators;
        double outputs;  // sum in W
    } KINDS[] = {{Guss, 16, 1549}, {Platte, 578, 982728.8}, {Stahl, 9, 779}, {Roehrenradiator, 63, 7339}};
    for (const auto& [kind, radiators, outputs] : KINDS) {
        const auto& all = BrimovaDaten::HeizungsDaten(kind);
        EXPECT_EQ(all.size(), radiators);
        double sum = 0;
        for (const Heizung_Data& radiator : all) sum += radiator.Leistung;
        EXPECT_NEAR(sum, outputs, 0.1) << "the output of a radiator has changed";
    }

    const struct {
        HeizkoerperMasse sizes;
        std::optional<double> output;
    } CASES[] = {
        {{Guss, -1, 580, 0, 160, 10}, 950},
        {{Stahl, -1, 300, 1000, 250, 2}, 116},
        {{Roehrenradiator, -1, 190, 0, 185, 10}, std::nullopt},  // not made this deep at this height
        {{Platte, 22, 600, 1000}, 1694},
        {{Platte, 10, 350, 400}, 174.4f},
        {{Platte, 12, 750, 3000}, 4425},
        {{Platte, 33, 900, 3000, 100, 10}, 9945},
        {{Platte, 22, 600, 1100}, 1863.4f},
        {{Platte, 22, 600, 1500}, 2541},         // a length from an older file
        {{Platte, 22, 600, 280}, std::nullopt},  // no panel radiator is this short
        {{Sonderbauform, 22, 600, 1000}, std::nullopt},
    };
    for (const auto& [sizes, output] : CASES) EXPECT_EQ(BrimovaDaten::Heizleistung(sizes), output);
}

TEST_F(Catalogues, SizesAreOfferedByKindTypeAndHeight) {
    const auto heights = [](HeizkoerperMasse sizes) { return BrimovaDaten::Hoehen(sizes); };
    EXPECT_EQ(heights({Guss}), (Sizes{280, 430, 580, 680, 880, 980}));
    EXPECT_EQ(heights({Stahl}), (Sizes{300, 450, 600, 1000}));
    EXPECT_EQ(heights({Roehrenradiator}).size(), 13);
    EXPECT_EQ(heights({Platte, 10}), (Sizes{300, 350, 400, 500, 600, 900}));
    EXPECT_EQ(heights({Platte, 12}), (Sizes{300, 400}));  // taller ones only for houses that already have them
    EXPECT_EQ(heights({Platte, 21}), (Sizes{350, 500, 600, 900}));
    EXPECT_EQ(heights({Platte, 13}), heights({Platte, 10}));  // an unknown type offers the heights of type 10
    EXPECT_EQ(heights({Fussbodenheizung}), Sizes());

    const auto depths = [](Radiatortyp kind, int height) {
        return BrimovaDaten::Tiefen({.RadiatorTyp = kind, .Hoehe = height});
    };
    EXPECT_EQ(depths(Guss, 980), (Sizes{70, 160, 220}));
    EXPECT_EQ(depths(Guss, 981), (Sizes{250}));
    EXPECT_EQ(depths(Stahl, 450), (Sizes{160, 220}));
    EXPECT_EQ(depths(Roehrenradiator, 190), (Sizes{65, 105, 145}));
    EXPECT_EQ(depths(Platte, 300), Sizes());

    EXPECT_EQ(BrimovaDaten::PlattenTypen(), (Sizes{10, 11, 12, 21, 22, 33}));
    EXPECT_EQ(BrimovaDaten::PlattenLaengen().size(), 17);
}

TEST_F(Catalogues, ValvesAreOfferedByPlaceAndSize) {
    constexpr bool FLOOR = true, RETURN = true, INSERT = true;
    const struct {
        VentilStelle place;
        Texts makers;
        std::string maker;
        Texts types;
    } CASES[] = {
        {{!FLOOR, !RETURN, !INSERT, DN_10_3_8},
         {"Anderer Hersteller", "Danfoss", "Heimeier", "Honeywell / MNG", "Oventrop"},
         "Oventrop",
         {"Automatisch", "ADV\u00a06", "AV\u00a06", "F", "RFV\u00a06"}},
        {{!FLOOR, !RETURN, INSERT, DN_15_1_2},
         {"Anderer Hersteller", "Brötje", "Danfoss", "Heimeier", "Kermi", "Oventrop"},
         "Danfoss",
         {"Automatisch", "RA-N(Serie 3)", "RA-U(Serie 3)"}},
        {{!FLOOR, RETURN, INSERT, DN_10_3_8}, {"Anderer Hersteller", "Heimeier"}, "Oventrop", {"Automatisch"}},
        {{!FLOOR, RETURN, !INSERT, DN_20_3_4},
         {"Anderer Hersteller", "Heimeier", "Oventrop"},
         "Oventrop",
         {"Automatisch", "F(RLV)"}},
        {{FLOOR, !RETURN, !INSERT, DN_20_3_4},
         {"Anderer Hersteller", "Heimeier", "KanTherm", "ZewoTherm"},
         "Heimeier",
         {"Automatisch", "Dynacon"}},
        {{FLOOR, !RETURN, INSERT, DN_15_1_2},
         {"Anderer Hersteller", "Oventrop"},
         "Oventrop",
         {"Automatisch", "Einsatz(integriert)"}},
        {{FLOOR, RETURN, !INSERT, DN_15_1_2},
         {"Anderer Hersteller", "Heimeier"},
         "Anderer Hersteller",
         {"Automatisch"}},
    };
    for (const auto& [place, makers, maker, types] : CASES) {
        EXPECT_EQ(BrimovaDaten::VentilHersteller(place), makers);
        EXPECT_EQ(BrimovaDaten::VentilTypen(place, maker), types) << maker;
    }
    EXPECT_EQ(GetDescription(BrimovaDaten::VentilGroessen({!FLOOR, !RETURN, INSERT}).at(0)), "DN 15 (1/2'')");
    EXPECT_EQ(BrimovaDaten::VentilGroessen({FLOOR}), (std::vector{DN_15_1_2, DN_20_3_4}));
    EXPECT_EQ(BrimovaDaten::VentilGroessen({FLOOR, RETURN}), (std::vector{DN_15_1_2}));
    EXPECT_EQ(BrimovaDaten::VentilGroessen({!FLOOR, RETURN, INSERT}), (std::vector{DN_10_3_8, DN_15_1_2, DN_20_3_4}));
}

}
