#include "house3d/HouseLook.h"

#include "data/TestDatabase.h"
#include "energy/Bauteil.h"
#include "energy/Fensterflaeche.h"
#include "energy/Verbrauch.h"
#include "engine/resources/Assets.h"

namespace {

struct HouseLookTest : TestDatabase {};

}

TEST_F(HouseLookTest, ThePictureFollowsTheStoredHouse) {
    Assets::Open("assets");
    ASSERT_TRUE(DbManager::InitDBConnection());
    const auto project = Projekt::Create();
    const auto house = Energiehaus::Open(*project);
    house->Form = HouseTypes::R_House;
    house->HausLage = HouseSituation::Eckhaus;
    house->Beruehrungsflaeche['D'] = 3.5;  // half of the side's 7 m
    house->SetWindows('A', FensterTyp::Waermeschutz_Verglast, {{}});
    house->SetWindows({'C', true}, FensterTyp::Einfach_Verglast, {{}});
    house->Dach().Teilbeheizt = true;
    house->Anlage().Warmwassererzeugung_ueber_Solar = true;

    HouseLook look = LookOf(*house);
    EXPECT_EQ(look.Neighbours[0], NeighbourLook{Neighbour::SeeThrough});
    EXPECT_EQ(look.Neighbours[1], (NeighbourLook{Neighbour::There, 0.5f}));
    EXPECT_EQ(look.Windows[0], WindowLook::Protecting);
    EXPECT_EQ(look.Windows[1], WindowLook::None);
    EXPECT_EQ(look.RoofWindows[2], WindowLook::Single);
    EXPECT_EQ(look.Windows[2], WindowLook::None);
    EXPECT_EQ(look.Walls, Heat::AsBuilt);
    EXPECT_TRUE(look.Solar);

    look = LookOf(*house, ProgrammKontext::KorpusKeller);
    EXPECT_EQ(look.Walls, Heat::Warm);
    EXPECT_EQ(look.Cellar, Heat::Cold);
    look = LookOf(*house, ProgrammKontext::Dach);
    EXPECT_EQ(look.Attic, Heat::Warm);
    EXPECT_EQ(look.Top, Heat::Cold);
    house->DachForm = Dachtypen::Flachdach;
    house->KellerAktiv = false;
    EXPECT_EQ(LookOf(*house, ProgrammKontext::Dach).Attic, Heat::AsBuilt);
    EXPECT_EQ(LookOf(*house, ProgrammKontext::KorpusKeller).Cellar, Heat::Glass);
    DbManager::Connection().Execute("UPDATE Haus SET KellerImErdreich = 5000");
    EXPECT_EQ(LookOf(*Energiehaus::Open(*project)).CellarBelowGround, 1)
        << "no more than the whole cellar is below the ground";
}
