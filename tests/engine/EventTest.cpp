#include <gtest/gtest.h>

#include "engine/base/EnumTable.h"
#include "engine/base/Event.h"
#include "engine/base/Property.h"

namespace {

struct Counter : Listener {
    int Sum = 0;
    void Add(int n) { Sum += n; }
    void Again() { ++Sum; }
};

TEST(Event, CallsHandlersInOrderUntilTheirOwnersAreGone) {
    Event<int> event;
    std::string order;
    auto first = std::make_unique<Counter>();
    event.Add(first.get(), [&] { order += "a"; });
    auto kept = event.Add([&](int) {
        order += "b";
        first.reset();  // ends the third handler before its turn
    });
    event.Add(first.get(), [&] { order += "c"; });
    event.Raise(1);
    EXPECT_EQ(order, "ab");
    kept.End();
    EXPECT_TRUE(event.Empty());
}

TEST(Event, RemovesHandlersOfAnOwnerButNotThoseOfTemplates) {
    Event<int> event;
    Counter counter;
    event.Add(&counter, &Counter::Add);
    event.Add(&counter, &Counter::Again);
    event.Raise(10);
    EXPECT_EQ(counter.Sum, 11);
    event.Remove(&counter);
    EXPECT_TRUE(event.Empty());
    event.Bind(counter, [&](int) { counter.Sum = 100; });
    event.Clear();
    event.Raise(10);
    EXPECT_EQ(counter.Sum, 100);
}

TEST(Event, HandlerMayDestroyTheRaiser) {
    auto event = std::make_unique<Event<>>();
    Counter counter;
    event->Add(&counter, [&] { event.reset(); });
    event->Add(&counter, &Counter::Again);
    event->Raise();
    EXPECT_EQ(counter.Sum, 1);
}

enum class Side { Left, TopRight, Far = 7 };

TEST(EnumNames, AreReadWithoutRegardToCaseAndHyphens) {
    EXPECT_EQ(EnumNames::Parse<Side>("top-right"), Side::TopRight);
    EXPECT_EQ(EnumNames::Parse<Side>("far"), Side::Far);
    EXPECT_EQ(EnumNames::Parse<Side>("near"), std::nullopt);
    EXPECT_EQ(EnumNames::Name(Side::TopRight), "TopRight");
}

enum class Direction { Left, Right };

TEST(EnumTable, TreatsInvalidValuesAsTheFirstMember) {
    constexpr EnumTable<Direction, int> STEPS({-1, 1});
    static_assert(STEPS[Direction::Left] == -1 && STEPS[Direction::Right] == 1);
    EXPECT_EQ(STEPS[Direction(2)], -1);
    EXPECT_EQ(STEPS[Direction(-1)], -1);
}

}
