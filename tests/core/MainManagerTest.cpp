#include "core/MainManager.h"

#include "base/Sides.h"
#include "core/GameLoop.h"
#include "core/GlobalKivra.h"
#include "support/TestApp.h"

namespace {

using AppComponents = TestApp;

TEST_F(AppComponents, HaveOneOfEachSingleton) {
    const auto first = GlobalKivra::Instance();
    const auto object = Scene::New("Second");
    object->Add<GlobalKivra>();
    EXPECT_TRUE(object->Destroyed());
    EXPECT_FALSE(first->Host().Destroyed());
    EXPECT_EQ(GlobalKivra::Instance(), first);

    Destroy(first->Host());
    EXPECT_FALSE(GlobalKivra::Existing());
    EXPECT_TRUE(GlobalKivra::Instance()->Running());
}

TEST_F(AppComponents, StoreTheWallsBeforeTheAppMaySleep) {
    int stored = 0;
    GameLoop::UpdateAll3dData = [&] { ++stored; };
    GameLoop::Instance();
    m_app.Step();
    const int before = stored;
    SceneFrame::Pause(false);
    SceneFrame::Focus(true);
    EXPECT_EQ(stored, before);
    SceneFrame::Pause(true);
    SceneFrame::Focus(false);
    EXPECT_EQ(stored, before + 2);
    SceneFrame::Quit();
    EXPECT_EQ(stored, before + 3);
    GameLoop::UpdateAll3dData = nullptr;
}

TEST(Lock, HoldsUntilItsLastHolderLetsGo) {
    Lock lock;
    Lock::Holder popUp = lock.Hold();
    {
        const Lock::Holder loading = lock.Hold();
        popUp.Release();
        popUp.Release();
        EXPECT_TRUE(lock);
    }
    EXPECT_FALSE(lock);
    popUp = lock.Hold();
    popUp = lock.Hold();
    popUp = Lock::Holder();
    EXPECT_FALSE(lock);
}

TEST(WandAusrichtung, HasAnOppositeUnlessThereIsNone) {
    using enum WandAusrichtung;
    for (const auto& [side, other] : {std::pair(links, rechts), {rechts, links}, {oben, unten}, {unten, oben}})
        for (const auto any : {none, links, rechts, oben, unten})
            EXPECT_EQ(EntgegengesetzteAusrichtung(side, any), any == other);
    EXPECT_FALSE(EntgegengesetzteAusrichtung(none, none));
}

}
