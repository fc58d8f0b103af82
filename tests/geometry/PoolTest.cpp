#include "geometry/Pool.h"

#include <gtest/gtest.h>

namespace {

class PoolTest : public testing::Test {
protected:
    void TearDown() override { SceneFrame::Quit(); }
    Ref<Object> home = Scene::New("Home");
};

TEST_F(PoolTest, HandsOutWhatCameBackFirst) {
    home->SetPosition({1, 0, 0});
    Pool pool({.Name = "Tile"}, home, 2);
    EXPECT_EQ(home->ChildCount(), 2);
    const auto a = pool.Spawn({3, 0, 0}), b = pool.Spawn(), c = pool.Spawn({0, 0, 0}, {1, 0, 0, 0}, "Named");
    EXPECT_EQ(a->Name + b->Name + c->Name, "Tile 0Tile 1Named");
    EXPECT_EQ(a->Position(), vec3(3, 0, 0));
    EXPECT_TRUE(a->ActiveInScene());

    a->SetParent(nullptr, Keep::World);
    pool.RecycleIf([&](const Ref<Object>& object) { return object != b; });
    EXPECT_EQ(a->Parent(), home);
    EXPECT_FALSE(a->ActiveInScene());
    EXPECT_EQ(pool.SpawnedCount(), 1);
    EXPECT_THROW(pool.Recycle(a), std::invalid_argument);
    EXPECT_EQ(pool.Spawn(), a);
    EXPECT_EQ(pool.Spawn(), c);
}

TEST_F(PoolTest, OthersMayDestroyItsObjects) {
    Pool pool({.Name = "Tile"}, home, 4);
    const auto a = pool.Spawn(), b = pool.Spawn();
    DestroyNow(a);
    DestroyNow(b);
    pool.Recycle(b);
    pool.RecycleIf([](const Ref<Object>&) { return false; });
    EXPECT_EQ(pool.SpawnedCount(), 0);
    DestroyNow(home->Child(0));
    Destroy(home->Child(0));
    EXPECT_TRUE(pool.Spawn()->ActiveInScene());
    pool.Clear();
    EXPECT_EQ(home->ChildCount(), 0);
}

TEST_F(PoolTest, KeepsNothingInFakeMode) {
    Pool pool({.Name = "Tile"}, home, 3, true);
    EXPECT_EQ(home->ChildCount(), 0);
    const auto tile = pool.Spawn();
    EXPECT_TRUE(tile->ActiveInScene());
    pool.Recycle(tile);
    EXPECT_TRUE(tile->Destroyed());
    EXPECT_EQ(pool.RecycledCount(), 0);
}

}
