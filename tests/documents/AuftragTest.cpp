#include "documents/Auftrag.h"

#include <gtest/gtest.h>

TEST(Auftrag, IsEmptyAtFirst) {
    const Auftrag order;
    EXPECT_FALSE(order.Leistung || order.Telefon || order.Arbeitsbericht);
    EXPECT_EQ(order.Menge + order.BLZ, 0);
    EXPECT_EQ(order.Endbetrag, 0);
}
