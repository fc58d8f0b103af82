#include "house3d/HouseLook.h"

#include "data/Adresse.h"
#include "energy/Anlagentechnik.h"
#include "energy/Bauteil.h"
#include "energy/Fensterflaeche.h"

namespace {

Heat HeatOf(bool heated) { return heated ? Heat::Warm : Heat::Cold; }

// The picture shows one kind of glazing per side: the simplest that the side has.
WindowLook GlazingOf(const Energiehaus& house, HouseSide side) {
    const Hauswand& wall = house.Wall(side);
    for (const auto& [glazing, look] : {std::pair(FensterTyp::Einfach_Verglast, WindowLook::Single),
                                        std::pair(FensterTyp::Doppelt_Verglast, WindowLook::Double),
                                        std::pair(FensterTyp::Waermeschutz_Verglast, WindowLook::Protecting)})
        if (!wall.Windows(glazing).empty()) return look;
    return WindowLook::None;
}

NeighbourLook NeighbourOf(const Energiehaus& house, NebengebaeudeTyp neighbour) {
    constexpr double LEAST = 0.00001;  // keeps an existing neighbour visible
    if (!house.HasNeighbour(neighbour)) return {Neighbour::SeeThrough};
    const char side = house.Plan().TouchedBy(neighbour);
    const double length = house.Wandlaenge[side];
    const double share = length > 0 ? house.Beruehrungsflaeche[side] / length : 0;
    return {Neighbour::There, float(std::clamp(share, LEAST, 1.0))};
}

}

HouseLook LookOf(const Energiehaus& house, ProgrammKontext page) {
    HouseLook look{.Form = house.Form,
                   .Storeys = house.Etagenzahl,
                   .Roof = house.DachForm,
                   .Solar = house.Anlage().Warmwassererzeugung_ueber_Solar,
                   .AgeClass = house.Bauteil().Typologie,
                   .Use = house.HausNutzung,
                   .Timbered = house.Fachwerk,
                   .Cellar = house.KellerAktiv ? Heat::AsBuilt : Heat::Glass,
                   .CellarBelowGround = std::min(house.KellerImErdreich / 100, 1.0),
                   .Handles = page == ProgrammKontext::GebaeudeForm};
    if (const auto address = house.Owner->Projektadresse) look.Number = *address->Hausnr;
    for (const auto& wall : house.Plan().Walls()) {
        const auto side = std::size_t(wall.Side - 'A');
        look.Windows[side] = GlazingOf(house, wall.Side);
        look.RoofWindows[side] = GlazingOf(house, {wall.Side, true});
    }
    if (page != ProgrammKontext::Fenster)
        look.Neighbours = {NeighbourOf(house, NebengebaeudeTyp::Left), NeighbourOf(house, NebengebaeudeTyp::Right)};

    if (page == ProgrammKontext::KorpusKeller) {
        look.Walls = HeatOf(house.KorpusBeheizt);
        if (house.KellerAktiv) look.Cellar = HeatOf(house.KellerBeheizt);
    } else if (page == ProgrammKontext::Dach && house.DachForm != Dachtypen::Flachdach) {
        look.Attic = HeatOf(house.Dach().Beheizt);
        look.Top = HeatOf(house.Dach().Beheizt && !house.Dach().Teilbeheizt);
    }
    return look;
}
