#include "energy/Bauteil.h"
#include "energy/Verbrauch.h"
#include "screens/check/CheckApp.h"
#include "ui/controls/ItemSelector.h"
#include "ui/controls/SelectionField.h"
#include "ui/popups/PopUpManager.h"

namespace {

class SystemsPages : public CheckApp {
protected:
    Anlagentechnik& Plant() const { return House().Anlage(); }
    // The texts that the picker of a row offers.
    std::vector<std::string> Offered(const char* of) {
        const Ref<SelectionField> picker = Row(of).Below<SelectionField>();
        std::vector<std::string> texts;
        for (const auto& entry : picker->Offer()) texts.push_back(entry->i18n_text.de);
        return texts;
    }
};

}

TEST_F(SystemsPages, TheHeatingPageAsksForWhatThePlantHas) {
    OpenPage(SceneMode::Anlagen, ProgrammKontext::Heizung);
    EXPECT_TRUE(Row("Anlage.Leistung_Ist").Host().Active);
    m_app.Tap("Standard-Kessel");
    m_app.Step(2);
    m_app.Tap("ButtonElektro");
    m_app.Tap("OK");
    m_app.Step(2);
    EXPECT_EQ(Offered("Anlage.Brennstoff"),
              (std::vector<std::string>{"Strom-Mix", "Strom (Sondertarif)", "Strom (Nachtstrom)"}));
    EXPECT_TRUE(m_app.Shows("Strom-Mix"));

    Plant().WaermeUebergabe = eWaermeUebergabe::Dezentral;
    m_app.Step(2);
    EXPECT_FALSE(Row("Anlage.Leistung_Ist").Host().Active);
    m_app.Tap("Elektro-Direktheizung");
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Elektro-Speicherheizung")) << "a decentral generator comes from a list";
    PopUpManager::ActivePopUp()->ForceDelete();
    EXPECT_EQ(Offered("Anlage.Erzeugerjahr").back(), "vor 1950");
}

TEST_F(SystemsPages, LargeHotWaterStoresCanBeTyped) {
    OpenPage(SceneMode::Anlagen, ProgrammKontext::Warmwasser);
    m_app.Tap("Speichervolumen");
    m_app.Step(2);
    m_app.Type("1500");
    m_app.Tap("OK");
    EXPECT_EQ(*Plant().Warmwasser_TankVolumen, 1500);
}

TEST_F(SystemsPages, PeriodsOfConsumptionComeAndGo) {
    OpenPage(SceneMode::Anlagen, ProgrammKontext::Verbauchswerte);
    const auto state = [] {
        return Ask("SELECT (SELECT count(*) FROM Verbrauch), Verbrauchswerte_Bearbeitet FROM ProjektState");
    };
    m_app.Tap("ButtonAdd");
    m_app.Step(2);
    EXPECT_EQ(Offered("Verbrauch.Brennstoff").back(), "Holzpellets") << "electricity and district heat are not burnt";
    Plant().Verbraeuche.front().Brennstoff = eBrennstoff::HolzPellets;
    m_app.Step(2);
    m_app.Tap("ButtonAdd");
    m_app.Step(2);
    EXPECT_EQ(state(), "2 1");
    EXPECT_EQ(*Plant().Verbraeuche.back().Brennstoff, eBrennstoff::HolzPellets);
    EXPECT_TRUE(m_app.Shows("Verbrauchsperiode 2"));
    EXPECT_TRUE(m_app.Shows("kg"));

    for (int more = 0; more < 6; ++more) Verbrauch::CreateNext(Plant().Verbraeuche.back());
    m_app.Step(2);
    EXPECT_EQ(Check().AllBelow<Records>().size(), 1 + 6u);
    EXPECT_FALSE(m_app.Shows("ButtonAdd"));

    for (int left = 8; left > 0; --left) {
        m_app.Tap("ButtonDelete");
        m_app.Step(20);
    }
    EXPECT_EQ(state(), "0 0");
    EXPECT_FALSE(m_app.Shows("Verbrauchsperiode 1"));
}

TEST_F(SystemsPages, ADoubleClickAddsOrDeletesOnePeriod) {
    OpenPage(SceneMode::Anlagen, ProgrammKontext::Verbauchswerte);
    const auto left = [this](const char* doubleClicked) {
        const vec2 place = m_app.PointOf(doubleClicked) + vec2(160, 0);  // on the icon at its right end
        for (int i = 0; i < 2; ++i) {
            m_app.Tap(place);
            m_app.Step(4);
        }
        m_app.Step(20);
        return Ask("SELECT count(*) FROM Verbrauch");
    };
    EXPECT_EQ(left("ButtonAdd"), "1");
    EXPECT_EQ(left("ButtonAdd"), "2");
    EXPECT_EQ(left("Verbrauchsperiode 1"), "1");
}

TEST_F(SystemsPages, AnAgeClassBringsItsHeatLosses) {
    OpenPage(SceneMode::Bauteile, ProgrammKontext::Bauteile);
    const Ref<ItemSelector> classes = Check().Find<ItemSelector>("PanelJahr/PanelSelection/ItemSelector");
    classes->SetIndex(7);
    EXPECT_EQ(*House().Bauteil().UWert_Dach, 2.6);
    House().Bauteil().Baujahr = 1952;
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("1949 - 1957"));
    classes->SetIndex(5);
    EXPECT_EQ(*House().Bauteil().Baujahr, 1952) << "the year stays if it belongs to the chosen class";
}
