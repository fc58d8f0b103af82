#include "core/ErrorHandler.h"
#include "core/MessageHandler.h"
#include "support/TestApp.h"

namespace {

using CloudAnswers = TestApp;

TEST_F(CloudAnswers, AreFoundInTheStatusLineAndExplained) {
    const struct {
        const char *answer, *code, *title;
    } cases[] = {
        {"HTTP/1.1 200 OK\r\nContent-Length: 4521\r\n", "200", ""},
        {"HTTP/1.1 200 \r\nX-Request: 552\r\n", "", ""},
        {"HTTP/1.1 452 \r\nDate: today", "452", "Account not found"},
        {"404 Not Found", "404", "Login error"},
        {"HTTP/1.1 551 Busy", "551", "Cloud import canceled"},
        {"HTTP/1.1 553 ", "553", "Error"},
        {"HTTP/1.1 500 Internal Server Error", "", ""},
        {"", "", ""},
    };
    for (const auto& [answer, code, title] : cases) {
        Told.clear();
        EXPECT_EQ(ErrorHandler::GetCodeFromString(answer), code) << answer;
        ErrorHandler::ShowErrorOfCode(code);
        const std::string told = Told.empty() ? "" : Told[0].substr(0, Told[0].find(": "));
        EXPECT_EQ(told, title) << answer;
    }
}

using HouseMessages = TestApp;

TEST_F(HouseMessages, ReachTheirListenersUntilTheHouseIsBuiltAnew) {
    using namespace MessageHandler;
    std::string heard;
    const Subscription subscriptions[] = {
        Wandlaenge[WandTypen::A_Seite].Add([&](Sender, double) { heard += "A"; }),
        Wandlaenge[WandTypen::J_Seite].Add([&](Sender, double length) { heard += "J" + std::to_string(int(length)); }),
        Dachform.Add([&](Sender sender, Dachtypen) { heard += sender == Sender::GUI ? "roof" : "echo"; }),
        WaermeErzeuger.Add([&] { heard += "boiler"; }),
    };
    const auto raise = [&] {
        heard.clear();
        Wandlaenge[WandTypen::J_Seite].Raise(Sender::Object, 7);
        Dachform.Raise(Sender::GUI, Dachtypen::Walmdach);
        WaermeErzeuger.Raise(Sender::Model, eWaermeerzeuger::NT_Kessel);
        return heard;
    };
    EXPECT_EQ(raise(), "J7roofboiler");
    RemoveAllHandlers();
    EXPECT_EQ(raise(), "boiler");
}

TEST_F(HouseMessages, TellOfSolarHotWaterOnlyWhereItMatters) {
    MessageHandler::SetWarmwassererzeugungSolar(Sender::GUI, true);
    EXPECT_TRUE(Told.empty());
    const Subscription listens = MessageHandler::WarmwassererzeugungSolar.Add([&] { Told.push_back("heard"); });
    MessageHandler::SetWarmwassererzeugungSolar(Sender::GUI, false);
    EXPECT_EQ(Told, (std::vector<std::string>{"Warmwasser ohne Solaranlage", "heard"}));
}

}
