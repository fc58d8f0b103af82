#include "geometry/RoomInterior.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "support/TemporaryFolder.h"

namespace {

TEST(RoomInterior, FurnitureIsFoundByRoomAndPlace) {
    const TemporaryFolder folder;
    std::ofstream(folder / "Interior.xml") << R"(
        <RoomInteriorManager>
          <Item room="Bad" furniture="Bath"/>
          <Object name="Bath">
            <Mesh name="Tub" Kategorisierung.placed="EinzelnEcke" Kategorisierung.looks="0 0 -1"><Part box="2 1 0.5"/></Mesh>
            <Object name="Mat"/>
          </Object>
        </RoomInteriorManager>)";
    Assets::Open(folder);
    const Ref<Object> interior = Scene::Create(*Load<Template>("Interior"));

    const Ref<RoomInteriorManager> manager = RoomInteriorManager::instance();
    EXPECT_EQ(&manager->Host(), interior);
    EXPECT_FALSE(manager->getRoomObject(RaumTyp::Buero));
    const roomInteriorObj* bath = manager->getRoomObject(RaumTyp::Bad);
    ASSERT_TRUE(bath);
    EXPECT_EQ(interior->Find<Kategorisierung>("Mat")->raumTyp, RaumTyp::Bad);
    const auto inCorners = bath->getObjectPosCategoryList(Model3DPositionCategory::EinzelnEcke);
    ASSERT_EQ(inCorners.size(), 1u);
    const auto tub = inCorners[0]->Get<Kategorisierung>();
    EXPECT_EQ(tub->Name(), "Tub");
    EXPECT_EQ(tub->Abmessungen(), vec3(1, 0.5f, 0.25f));
    EXPECT_EQ(tub->getConvertedWallDirection(), WandAusrichtung::oben);
    SceneFrame::Quit();
}

}
