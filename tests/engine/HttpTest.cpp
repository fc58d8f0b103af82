#include "engine/device/Http.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <optional>

#include "engine/device/PendingOperation.h"
#include "support/HttpsServer.h"
#include "support/TestBus.h"
#include "support/Wait.h"

namespace {

using Fault = HttpsServer::Fault;

TEST(Http, PostsTheWholeBodyWithItsLength) {
    HttpsServer server;
    server.Answer({.Headers = {"Set-Cookie: a=551"}, .Body = "{\"encoded\":\"x\"}", .Wait = 0.2});
    std::string body(20'000'000, '\0');
    for (std::size_t i = 0; i < body.size(); i += 97) body[i] = char(i);
    const auto request = Http::Send(
        {"POST", server.Url("/sync"), {{"ClientType", "5"}, {"Version", ""}, {"content-length", "1"}}, body});
    double last = 0;
    ASSERT_TRUE(Wait([&] {
        EXPECT_GE(request.Progress(), last);
        last = request.Progress();
        return last == 1;
    }));
    EXPECT_FALSE(request.Done());  // the server waits before it answers
    EXPECT_EQ(request.Header() + request.Body() + request.Error(), "");
    ASSERT_TRUE(Wait([&] { return request.Done(); }));
    EXPECT_EQ(request.Error(), "");
    EXPECT_EQ(request.Body(), "{\"encoded\":\"x\"}");
    EXPECT_TRUE(request.Header().starts_with("HTTP/1.1 200 OK\r\n")) << request.Header();

    auto got = server.Requests().at(0);
    EXPECT_EQ(got.Method + " " + got.Path, "POST /sync");
    EXPECT_TRUE(got.Body == body);
    EXPECT_EQ(got.Headers["Content-Length"], "20000000");
    EXPECT_EQ(got.Headers["Content-Type"], "application/x-www-form-urlencoded");
    EXPECT_EQ(got.Headers["ClientType"], "5");
    EXPECT_TRUE(got.Headers.contains("Version"));
    EXPECT_FALSE(got.Headers.contains("Expect") || got.Headers.contains("Transfer-Encoding"));
}

TEST(Http, TellsWhatTheServerAnswered) {
    struct Case {
        HttpsServer::Reply reply;
        std::string header, error;
    };
    const std::string lost = "The connection to the server was lost.";
    for (const auto& [reply, header, error] : std::initializer_list<Case>{
             {{.Status = "200 "}, "HTTP/1.1 200 OK", ""},
             {{.Status = "100 Continue\r\n\r\nHTTP/1.0 200 Fine"}, "HTTP/1.1 200 OK", ""},
             {{.Status = "302 Found", .Headers = {"Location: /other"}}, "HTTP/1.1 302 Found", ""},
             {{.Status = "404", .Body = "gone"}, "HTTP/1.1 404 Not Found", "404 Not Found"},
             {{.Status = "551 Busy"}, "HTTP/1.1 551 Busy", "551 Busy"},
             {{.Status = "551"}, "HTTP/1.1 551", "551"},
             {{.Body = "half of it", .Fault = Fault::Half}, "HTTP/1.1 200 OK", lost},
             {{.Body = "200 OK\r\n\r\n", .Fault = Fault::Garbage}, "", "The server does not speak HTTPS."},
             {{.Fault = Fault::HangUp}, "", lost}}) {
        HttpsServer server;
        server.Answer(reply);
        const auto request = Http::Send({"POST", server.Url(), {}, std::string(5'000'000, 'x')});
        ASSERT_TRUE(Wait([&] { return request.Done(); }));
        EXPECT_EQ(request.Header().substr(0, request.Header().find("\r\n")), header) << reply.Status;
        EXPECT_EQ(request.Error(), error) << reply.Status;
        EXPECT_EQ(server.Requests().size(), 1u);
    }
}

TEST(Http, FailsIfTheServerAnswersBeforeTheBodyIsSent) {
    HttpsServer server;
    server.Answer({.Fault = Fault::EarlyReply});
    const auto request = Http::Send({"POST", server.Url(), {}, std::string(20'000'000, 'x')});
    ASSERT_TRUE(Wait([&] { return request.Done(); }));
    EXPECT_EQ(request.Error(), "The connection to the server was lost.");
}

TEST(Http, DescribesFailuresInWords) {
    HttpsServer server, stranger("DNS:stranger.example");  // Http trusts only the last server's root
    const std::string strangerRoot = Http::ExtraRoot;
    std::string closed;
    { closed = HttpsServer().Url(); }
    struct Case {
        std::string url, root, error;
    };
    for (const auto& [url, root, error] :
         std::initializer_list<Case>{{server.Url(), strangerRoot, "The certificate of the server is not valid."},
                                     {stranger.Url(), strangerRoot, "The certificate of the server is not valid."},
                                     {closed, strangerRoot, "The server cannot be reached."},
                                     {"http://127.0.0.1:1", "", "The server does not speak HTTPS."},
                                     {"https://no-such-host.invalid", "", "The server was not found."}}) {
        Http::ExtraRoot = root;
        const auto request = Http::Send({"POST", url, {}, "secret"});
        ASSERT_TRUE(Wait([&] { return request.Done(); }, 20));
        EXPECT_EQ(request.Error(), error) << url;
        EXPECT_LT(request.Progress(), 1);
    }
    EXPECT_TRUE(server.Requests().empty() && stranger.Requests().empty());
}

TEST(Http, GivesUpOnAnswersWithoutEnd) {
    HttpsServer server;
    server.Answer({.Body = "x", .Fault = Fault::Trickle});
    const auto trickle = Http::Send({.Url = server.Url(), .AnswerTimeout = 4});
    ASSERT_TRUE(Wait([&] { return server.Requests().size() == 1; }));
    server.Answer({.Body = std::string(100'000, 'x'), .Fault = Fault::Endless});
    const auto endless = Http::Send({.Url = server.Url()});
    ASSERT_TRUE(Wait([&] { return trickle.Done() && endless.Done(); }));
    EXPECT_EQ(trickle.Error(), "The server does not answer.");
    EXPECT_EQ(endless.Error(), "The server sends without end.");
}

TEST(Http, GivesUpWhenNothingMovesAndCanBeDropped) {
    HttpsServer server;
    server.Answer({.Body = "half of it", .Fault = Fault::Stalled});
    Http::Timeout = 4;
    std::optional patient =
        Http::Send({.Method = "POST", .Url = server.Url(), .Body = "much work", .AnswerTimeout = 60});
    const auto stalled = Http::Send({.Url = server.Url()});
    Http::Timeout = 60;
    {
        const auto dropped = Http::Send({.Url = server.Url()});
        ASSERT_TRUE(Wait([&] { return server.Requests().size() == 3; }));
    }
    ASSERT_TRUE(Wait([&] { return stalled.Done(); }));
    EXPECT_EQ(stalled.Error(), "The server does not answer.");
    EXPECT_FALSE(Wait([&] { return patient->Done(); }, 1));
    patient.reset();
    EXPECT_TRUE(Wait([] { return !PendingOperation::Any(); }));
}

// Runs in a process of its own, because a process asks only one desktop.
TEST(Http, GoesThroughTheProxyOfTheDesktopAndOutlivesIt) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto run = [] {
        unsetenv("GIO_USE_PROXY_RESOLVER");
        setenv("XDG_CURRENT_DESKTOP", "GNOME", 1);
        setenv("GSETTINGS_BACKEND", "memory", 1);
        g_main_context_push_thread_default(g_main_context_new());  // as if another program changed the settings
        GSettings *settings = g_settings_new("org.gnome.system.proxy"), *http = g_settings_get_child(settings, "http");
        const auto send = [](const std::string& url) {
            const auto request = Http::Send({.Url = url, .Plain = true});
            return Wait([&] { return request.Done(); }) && request.Error().empty();
        };
        HttpsServer server("");
        GDBusConnection* bus = nullptr;
        {
            const TestBus desktop("DBUS_SESSION_BUS_ADDRESS", "org.example.Desktop", "<node/>", {}, {}, nullptr);
            g_settings_set_string(settings, "mode", "auto");  // asks a service on the bus, which is missing
            EXPECT_TRUE(send(server.Url()));
            bus = g_bus_get_sync(G_BUS_TYPE_SESSION, nullptr, nullptr);
        }
        EXPECT_TRUE(Wait([&] { return g_dbus_connection_is_closed(bus); }));
        g_settings_set_string(settings, "mode", "manual");
        g_settings_set_string(http, "host", "127.0.0.1");
        g_settings_set_int(http, "port", server.Port());
        EXPECT_TRUE(send("http://nobody.invalid"));
        EXPECT_EQ(server.Requests().size(), 2u);
        std::_Exit(testing::Test::HasFailure());
    };
    EXPECT_EXIT(run(), testing::ExitedWithCode(0), "");
}

}
