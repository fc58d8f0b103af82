#include "ui/BindableProperty.h"

#include <gtest/gtest.h>

namespace {

TEST(BindableProperty, ReportsEachChangeOnceEvenIfAListenerAssignsTheValue) {
    BindableProperty<std::string> town;
    std::string heard;
    const Subscription writer = town.OnValueChanged.Add([&](const std::string& value) {
        heard += "writer:" + value + " ";
        town = value;  // as a field that shows the value and writes it back
        if (value == "utting") town = std::string("Utting am Ammersee, Holzhausen");  // or corrects it
    });
    const Subscription reader =
        town.OnValueChanged.Add([&](const std::string& value) { heard += "reader:" + value + " "; });
    town = "";
    town = "Utting";
    town = "Utting";
    EXPECT_EQ(heard, "writer:Utting reader:Utting ");
    heard.clear();
    town = "utting";
    EXPECT_EQ(town, "Utting am Ammersee, Holzhausen");
    EXPECT_EQ(heard,
              "writer:utting writer:Utting am Ammersee, Holzhausen reader:Utting am Ammersee, Holzhausen "
              "reader:utting ");
}

}
