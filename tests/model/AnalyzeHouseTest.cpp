#include "model/heating/AnalyzeHouse.h"

#include "HouseTest.h"

using AnalyzeHouseTest = HouseTest;

TEST_F(AnalyzeHouseTest, CountsCellarsAndHeaters) {
    using namespace AnalyzeHouse;
    // The storeys with heaters, from the lowest to the highest.
    const auto heated = [&] { return std::pair(MinHeaterEtage(*House), MaxHeaterEtage(*House)); };
    const auto heat = [](Geschoss& storey, std::size_t room) {
        Heizung::Create(WallOf(storey.Raeume[room], WandAusrichtung::unten), 1);
    };
    Draw({"aabbcc"});
    EXPECT_EQ(CellarCount(*House), 0);
    EXPECT_EQ(ConvertGeschossNumberToListIndex(*House, 1), 0);
    EXPECT_EQ(heated(), std::pair(1, 0)) << "no heaters";

    House->AddFloorBrimova(0);
    EXPECT_EQ(CellarCount(*House), 0) << "the cellar has no rooms yet";
    Draw({"aa"}, *House->getGeschoss(0));
    Draw({"aa"}, House->AddFloorBrimova(-1));
    EXPECT_EQ(CellarCount(*House), 2);
    EXPECT_EQ(ConvertGeschossNumberToListIndex(*House, -1), 0);
    EXPECT_EQ(ConvertGeschossNumberToListIndex(*House, 1), 2);

    heat(*House->getGeschoss(-1), 0);
    EXPECT_EQ(heated(), std::pair(-1, 0));
    for (const std::size_t room : {0, 0, 2}) heat(*Storey, room);
    EXPECT_EQ(heated(), std::pair(-1, 1));
    EXPECT_EQ(MaxHeater(*House, 1), 3);
    EXPECT_EQ(MaxHeater(*House, 0), 0);
    EXPECT_EQ(MaxHeater(*House, 7), 0);
}
