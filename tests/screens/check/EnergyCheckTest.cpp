#include "energy/Dach.h"
#include "screens/check/CheckApp.h"
#include "ui/controls/CustomInput.h"

namespace {

class EnergyCheckTest : public CheckApp {
protected:
    std::string Shown(const char* of) { return Row(of).Host().Active ? Row(of).Below<CustomInput>()->Text() : "-"; }
};

}

// So no template names a value that does not exist.
TEST_F(EnergyCheckTest, AllPagesShowValuesOfTheHouse) {
    for (const Ref<PageGroup>& group : Check().AllBelow<PageGroup>())
        for (const Ref<Page>& page : group->Pages()) {
            OpenPage(group->Mode, page->Context);
            EXPECT_TRUE(page->Host().ActiveInScene()) << ToName(page->Context);
            EXPECT_TRUE(page->Done.empty() || Records::ValueOf(*page, page->Done)) << ToName(page->Context);
            for (const Ref<::Field>& field : page->AllBelow<::Field>()) EXPECT_TRUE(field->Value()) << field->Of;
        }
}

TEST_F(EnergyCheckTest, FieldsShowEnterAndFollowWhatTheHouseAsksFor) {
    OpenPage(SceneMode::Geometrie, ProgrammKontext::Dach);
    EXPECT_EQ(Shown("Haus.Dachneigung"), "45,00 °");
    EXPECT_EQ(Shown("Haus.DachGiebel"), "-");
    Running.Tap("ButtonWalmdach");
    EXPECT_EQ(*House().DachForm, Dachtypen::Walmdach);
    EXPECT_TRUE(Running.Shows("Walmdach ausgewählt"));
    EXPECT_EQ(Shown("Haus.DachGiebel"), "60,00 m");
    Row("Haus.DachGiebel").Below<CustomInput>()->ChangeValue(50);
    EXPECT_EQ(*House().DachGiebel, 50);
    House().Dachneigung = 30;
    EXPECT_EQ(Shown("Haus.Dachneigung"), "30,00 °");

    Running.Tap("Nur Dachgeschoss");
    Running.Tap("Nur Dachgeschoss");
    EXPECT_TRUE(House().Dach().Teilbeheizt) << "a second tap takes nothing back";
    Running.Tap("Komplett");
    EXPECT_FALSE(House().Dach().Teilbeheizt);
}

TEST_F(EnergyCheckTest, NextAndBackLeadThroughAllPagesButThePump) {
    std::string way;
    Check().Page = ProgrammKontext::GebaeudeArt;
    for (std::string here; here != ToName(*Check().Page); Check().Next()) {
        here = ToName(*Check().Page);
        way += here + " ";
        Running.Step();
    }
    EXPECT_EQ(way,
              "GebaeudeArt GebaeudeForm Dach KorpusKeller Fenster Bauteile Heizung Warmwasser Verbauchswerte None ");
}

TEST_F(EnergyCheckTest, PagesAreDoneWhenTheUserLeavesThem) {
    const auto states = [] {
        return Ask("SELECT Gebaeudeart_Bearbeitet, Dach_Bearbeitet, Bauteile_Bearbeitet FROM ProjektState");
    };
    OpenPage(SceneMode::Geometrie, ProgrammKontext::Dach);
    Running.Tap("ButtonBauteile/Button Layer");
    Slide();
    EXPECT_EQ(states(), "  1 ") << "a page that goes with its mode is not done";
    OpenPage(SceneMode::Geometrie, ProgrammKontext::GebaeudeArt);
    Running.Tap("ButtonClose");
    Slide();
    EXPECT_EQ(states(), "1  1 ");
}
