#include <fstream>

#include "core/GlobalKivra.h"
#include "core/Logger.h"
#include "core/bridge/KivraMainThreadDispatcher.h"
#include "core/bridge/TAVUNCamera.h"
#include "core/bridge/WebGLDispatcher.h"
#include "core/bridge/ZipFile.h"
#include "engine/base/DevLog.h"
#include "engine/resources/Assets.h"
#include "support/FakeCamera.h"
#include "support/TestApp.h"

namespace fs = std::filesystem;

namespace {

class MainThread : public TestApp {
protected:
    void SetUp() override { GlobalKivra::Instance(); }
};

TEST_F(MainThread, RunsCallsOfOtherThreadsInOrder) {
    std::string done;
    using Dispatcher = KivraMainThreadDispatcher;
    std::thread([&] {
        Dispatcher::Dispatch([&] { done += "a"; });
        Dispatcher::Dispatch([&] {
            done += OnMainThread() ? "b" : "?";
            Dispatcher::Enqueue([&] { done += "d"; });
            throw std::runtime_error("after b");
        });
        const auto last = [&](void*) { Dispatcher::Enqueue([&] { done += "e"; }); };
        Dispatcher::Dispatch([&, end = std::shared_ptr<void>(nullptr, last)] { done += "c"; });
    }).join();
    EXPECT_EQ(done, "");
    std::string reported;
    DevLog::Observer = [&](DevLog::Level, std::string_view text) { reported += text; };
    m_app.Step();
    DevLog::Observer = nullptr;
    EXPECT_EQ(done, "ab");
    EXPECT_NE(reported.find("after b"), std::string::npos);
    m_app.Step();
    EXPECT_EQ(done, "abcd");
    m_app.Step();
    Dispatcher::Dispatch([&] { done += "f"; });
    EXPECT_EQ(done, "abcdef");
}

TEST_F(MainThread, AnswersOtherThreadsAndNeverWaitsForItself) {
    std::atomic<bool> ready = false;
    std::string heard;
    std::thread worker([&] {
        heard = KivraMainThreadDispatcher::DispatchAsync([] { return std::string("yes"); }).Result();
        try {
            KivraMainThreadDispatcher::DispatchAsync([] { throw std::runtime_error("no"); }).Result();
        } catch (const std::runtime_error& error) {
            heard += error.what();
        }
        ready = true;
    });
    while (!ready) m_app.Step();
    worker.join();
    EXPECT_EQ(heard, "yesno");

    const GenericResultHandler<int> never;
    EXPECT_THROW(never.Result(), std::logic_error);
    EXPECT_EQ(KivraMainThreadDispatcher::DispatchAsync([] { return 7; }).Result(), 7);
    const auto later = KivraMainThreadDispatcher::EnqueueAsync([] { return 8; });
    EXPECT_FALSE(later.Done());
    m_app.Step();
    EXPECT_EQ(later.Result(), 8);
}

class Camera : public TestApp {
protected:
    Camera() { DeviceCamera::Device = std::make_unique<FakeCamera>(Answers); }
    ~Camera() override { DeviceCamera::Device = std::make_unique<DeviceCamera>(); }

    DeviceCamera::Answers Answers;
    std::string Heard;
    Subscription Listens[3] = {
        TAVUNCamera::PictureTaken.Add(
            [this](const TAVUNCamera::Pictures& pictures) { Heard += std::to_string(pictures.size()) + " pictures "; }),
        TAVUNCamera::PicturesPicked.Add([this] { Heard += "picked "; }),
        TAVUNCamera::AccessDenied.Add([this] { Heard += "denied "; }),
    };
};

TEST_F(Camera, DeliversPhotosHoweverLongItTakes) {
    ASSERT_TRUE(TAVUNCamera::OpenCamera(false, true));
    Answers.Picked();
    m_app.Step(120 * 30);
    EXPECT_EQ(Heard, "picked ");
    Answers.Taken({{"jpeg"}, {""}, {.Path = "a.png"}});
    EXPECT_EQ(Heard, "picked 2 pictures ");

    Heard.clear();
    TAVUNCamera::OpenCamera(false, true);
    Answers.Taken({});
    Answers.Denied();
    EXPECT_EQ(Heard, "0 pictures denied ");
}

class Archive : public TestApp {
protected:
    static std::string Read(const fs::path& file) {
        std::ostringstream text;
        text << std::ifstream(file, std::ios::binary).rdbuf();
        return text.str();
    }
    const std::string Good = Read("tests/core/unpack.zip");
    const fs::path Target = Folder / "unpacked";
};

TEST_F(Archive, IsUnpackedWithItsFolders) {
    ASSERT_TRUE(ZipFile::UnZip(Target, Good));
    EXPECT_EQ(Read(Target / "a/b.txt").size(), 160000u);
    EXPECT_TRUE(fs::is_directory(Target / "c"));
    EXPECT_EQ(Read(Target / "d.txt"), "Rohr");

    fs::create_directory(Folder / "Demo");
    std::ofstream(Folder / "Demo/projekt.zip", std::ios::binary) << Good;
    Assets::Open(Folder);
    EXPECT_TRUE(ZipFile::UnzipResource("Demo/projekt"));
    EXPECT_TRUE(fs::exists(Folder / "d.txt"));
    EXPECT_FALSE(ZipFile::UnzipResource("Demo/nichts"));
}

TEST_F(Archive, IsRefusedBeforeItDoesHarm) {
    const auto with = [&](const std::string& from, const std::string& to) {
        std::string archive = Good;
        for (std::size_t at = 0; (at = archive.find(from, at)) != archive.npos; at += to.size())
            archive.replace(at, from.size(), to);
        return archive;
    };
    const std::pair<std::string, const char*> cases[] = {
        {with("a/b.txt", "../b.tx"), "../b.tx liegt außerhalb des Zielordners."},
        {with("a/b.txt", "a/../.."), "a/../.. liegt außerhalb des Zielordners."},
        {with("a/b.txt", "/tmp/bt"), "/tmp/bt liegt außerhalb des Zielordners."},
        {with("Rohr", "Rost"), "d.txt ist beschädigt."},
        {Good.substr(0, Good.size() - 12) + "\xFF\xFF" + Good.substr(Good.size() - 10),
         "Das Archiv hat zu viele Dateien."},
        {Good.substr(60), "Das Verzeichnis des Archivs ist beschädigt."},
        {Good.substr(Good.size() - 22), "Das Archiv ist unvollständig."},
        {Good.substr(0, 200), "Das ist kein ZIP-Archiv."},
        {"", "Das ist kein ZIP-Archiv."},
    };
    for (const auto& [archive, reason] : cases) {
        EXPECT_FALSE(ZipFile::UnZip(Target, archive)) << reason;
        EXPECT_TRUE(Logger::GetLog().ends_with(std::string("Fehler beim Entpacken: ") + reason + "\n"))
            << Logger::GetLog();
        EXPECT_FALSE(fs::exists(Target));
    }
}

struct Rooms : IWebGLRequestController {
    std::string Heard;
    std::string Route() const override { return "rooms"; }
    void GET(const WebGLRequest& request) override { Heard += "get " + request.Route; }
    void POST(const WebGLRequest&) override { Heard += "post"; }
    void PUT(const WebGLRequest&) override { Heard += "put"; }
    void DELETE(const WebGLRequest&) override { Heard += "delete"; }
    void PATCH(const WebGLRequest&) override { Heard += "patch"; }
};

TEST(WebPage, ReachesTheControllerThatItNames) {
    Rooms rooms;
    EXPECT_TRUE(WebGLDispatcher::RegisterController(rooms));
    EXPECT_FALSE(WebGLDispatcher::RegisterController(rooms));
    for (const char* request :
         {R"({"recipient": "rooms", "method": "get"})", R"({"recipient": "walls", "method": "GET"})", "rooms", "[]",
          R"({"recipient": 5})", R"({"recipient": "rooms", "method": "POST", "data": {"name": "Bad"}})",
          R"({"recipient": "rooms", "method": "POST", "data": 5})",
          R"({"recipient": "rooms", "method": "GET", "route": "all", "data": null, "more": 1})"})
        WebGLDispatcher::SendRequestToKivra(request);
    EXPECT_EQ(rooms.Heard, "get all");
    EXPECT_TRUE(WebGLDispatcher::RemoveController(rooms));
    EXPECT_FALSE(WebGLDispatcher::RemoveController(rooms));
}

TEST(WebPage, IsWaitedForOnceForEachRequest) {
    WebGLRequest request;
    const auto answer = WebGLDispatcher::SendRequest(request);
    EXPECT_FALSE(request.Id.Empty());
    EXPECT_EQ(WebGLDispatcher::SendRequest(request).Result(), nullptr);
    EXPECT_FALSE(answer.Done());
    WebGLDispatcher::SetResult(Guid::New(), "somebody else's");
    WebGLDispatcher::SetResult(request.Id, "mine");
    EXPECT_EQ(answer.Result(), "mine");
}

}
