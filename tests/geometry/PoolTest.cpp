#include "geometry/Pool.h"

#include <gtest/gtest.h>

namespace {

class PoolTest : public testing::Test {
protected:
    void SetUp() override {
        tile = Scene::New("Tile");
        tile->SetPosition({5, 5, 5});
        home = Scene::New("Home");
        home->SetPosition({1, 0, 0});
        home->SetLocalScale({2, 2, 2});
    }
    void TearDown() override { SceneFrame::Quit(); }
    Ref<Object> tile, home;
};

TEST_F(PoolTest, HandsOutWhatCameBackFirst) {
    Pool pool(tile, home, 2);
    EXPECT_EQ(home->ChildCount(), 2);
    const auto a = pool.Spawn({3, 0, 0}), b = pool.Spawn(), c = pool.Spawn({0, 0, 0}, {1, 0, 0, 0}, "Named");
    EXPECT_EQ(a->Name + b->Name + c->Name, "Tile 0Tile 1Named");
    EXPECT_EQ(a->Position(), vec3(3, 0, 0));
    EXPECT_EQ(a->Scale(), vec3(1));
    EXPECT_TRUE(a->ActiveInScene());

    a->SetParent(nullptr, Keep::World);
    pool.RecycleAll([&](const Ref<Object>& object) { return object != b; });
    EXPECT_EQ(a->Parent(), home);
    EXPECT_FALSE(a->ActiveInScene());
    EXPECT_EQ(pool.SpawnedCount(), 1);
    EXPECT_THROW(pool.Recycle(a), std::invalid_argument);
    EXPECT_EQ(pool.Spawn(), a);
    EXPECT_EQ(pool.Spawn(), c);
}

TEST_F(PoolTest, BearsThatOthersDestroyItsObjects) {
    Pool pool(tile, home, 3);
    const auto a = pool.Spawn(), b = pool.Spawn();
    DestroyNow(a);
    DestroyNow(b);
    pool.Recycle(b);
    pool.Recycle(a);
    const auto c = pool.Spawn(), d = pool.Spawn();
    DestroyNow(c);
    pool.RecycleAll([&](const Ref<Object>& object) { return object->Name == "none"; });
    EXPECT_EQ(pool.SpawnedCount(), 1);
    pool.Recycle(d);
    DestroyNow(home->Child(0));
    EXPECT_TRUE(pool.Spawn());
    EXPECT_EQ(pool.RecycledCount(), 0);
    pool.Clear();
    EXPECT_EQ(home->ChildCount(), 0);
}

}
