#include "core/ErrorHandler.h"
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
        {"HTTP/1.1 551 Busy", "551", "Cloud import cancelled"},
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
        EXPECT_EQ(!told.empty() && Told[0].ends_with(std::string(" Code: ") + code), title == std::string("Error"));
    }
}

}
