// Login and upload against a real server, which also answers wrongly, slowly, incompletely or not at all.

#include "TestProjects.h"
#include "core/GlobalKivra.h"
#include "core/MainManager.h"
#include "core/SettingsManager.h"
#include "data/Cloud.h"
#include "data/DBUpload.h"
#include "data/DeleteProjekt.h"
#include "data/InternetChecker.h"
#include "data/LoginManager.h"
#include "data/WebAsync.h"
#include "engine/device/Machine.h"
#include "support/FullDisk.h"
#include "support/HttpsServer.h"

namespace {

using Fault = HttpsServer::Fault;

class CloudTest : public TestProjects {
protected:
    CloudTest() {
        Cloud::Host = Server.Url().substr(std::string("https://").size());
        InternetChecker::PingAddress = "127.0.0.1";
        InternetChecker::Port = std::stoi(Cloud::Host.substr(Cloud::Host.find(':') + 1));
        Network::MeteredOverride = false;
        SettingsManager::Username = "Ida";
        SettingsManager::Password = "old";
        m_finished = LoginManager::OnLoginFinished.Add([this] { Events += "finished "; });
        m_successful = DBUpload::OnSyncSuccessful.Add([this] { Events += "successful "; });
        m_aborted = DBUpload::OnSyncAborted.Add([this] { Events += "aborted "; });
    }
    ~CloudTest() override {
        Network::MeteredOverride.reset();
        SettingsManager::AllowMobileData = false;
    }

    void Upload() {
        DBUpload::InitializeUpload();
        EXPECT_TRUE(m_app.StepUntil([] { return !DBUpload::ActiveUpload(); }, 300));
    }

    std::string Events;
    HttpsServer Server;

private:
    Subscription m_finished, m_successful, m_aborted;
};

std::string Decoded(const std::string& base64) {
    std::string command = "printf %s '" + base64 + "' | base64 -d", text;
    FILE* pipe = popen(command.c_str(), "r");
    for (int c; (c = fgetc(pipe)) != EOF;) text += char(c);
    pclose(pipe);
    return text;
}

}

TEST_F(CloudTest, LoginStoresTheCredentialOfTheService) {
    const struct {
        HttpsServer::Reply reply;
        const char *told, *username, *credential;
    } CASES[] = {
        {{.Body = R"({"encoded": "issued"})"}, "[] Login successful. ", "Jürgen", "issued"},
        {{.Body = R"({"encoded": "issued"})", .Wait = 0.5}, "[] Login successful. ", "Jürgen", "issued"},
        {{.Body = R"({"encoded": 5})"}, "[] Login error. ", "Jürgen", ""},
        {{.Body = "<html>"}, "[] Login error. ", "Jürgen", ""},
        {{.Status = "452 No account", .Headers = {"X-Other: 200 OK"}}, "[] Account not found. ", "Jürgen", ""},
        {{.Status = "500 Internal Server Error"}, "[] Error. ", "Ida", "old"},
        {{.Status = "204 No Content"}, "[] Error. ", "Ida", "old"},
        {{.Body = R"({"encoded": "issued"})", .Fault = Fault::Half}, "[] Connection error. ", "Ida", "old"},
        {{.Body = R"({"encoded": "issued"})", .Fault = Fault::Garbage}, "[] Connection error. ", "Ida", "old"},
        {{.Fault = Fault::HangUp}, "[] Connection error. ", "Ida", "old"},
    };
    for (const auto& [reply, told, username, credential] : CASES) {
        SCOPED_TRACE(reply.Status + " " + reply.Body + " " + std::to_string(int(reply.Fault)));
        SettingsManager::Username = "Ida";
        SettingsManager::Password = "old";
        Told = Events = "";
        SettingsManager::LastSyncDate = std::nullopt;
        Server.Answer(reply);
        LoginManager::Login("Jürgen", "secret");
        LoginManager::Login("Jürgen", "secret");  // ignored while the first login is running
        EXPECT_TRUE(m_app.StepUntil([&] { return Told == told; }, 300)) << Told;
        m_app.Step();
        EXPECT_EQ(Events, username == std::string("Ida") ? "" : "finished ");
        EXPECT_EQ(SettingsManager::Username, username);
        EXPECT_EQ(std::string(SettingsManager::Password), credential);
        EXPECT_TRUE(!reply.Status.starts_with("500") || Text == "The cloud server has reported an unknown error: 500")
            << Text;
    }
    auto request = Server.Requests().at(0);
    EXPECT_EQ(request.Method + request.Path, "POST/api_bim_v2/SorvelService/Account");
    EXPECT_EQ(request.Body, R"({"Data":"Jürgen"})");
    EXPECT_EQ(request.Headers["Content-Type"], "application/json");
    EXPECT_EQ(request.Headers["ClientType"], "5");
    ASSERT_TRUE(request.Headers["CloudHeader"].starts_with("Basic "));
    EXPECT_EQ(Decoded(request.Headers["CloudHeader"].substr(6)), "Jürgen:secret::" + Machine::This().Identifier);
    EXPECT_EQ(Log().find("secret"), std::string::npos);
    EXPECT_EQ(Log().find("issued"), std::string::npos);
}

TEST_F(CloudTest, LoginSendsAndStoresTheCustomerNumber) {
    for (const char* stored : {"4711", ""}) {
        Events.clear();
        Server.Answer({.Body = *stored ? R"({"encoded": "issued"})" : "{}"});
        LoginManager::Login("Ida", "secret", "4711");
        EXPECT_TRUE(m_app.StepUntil([&] { return !Events.empty(); }, 300));
        EXPECT_EQ(Decoded(Server.Requests().back().Headers["CloudHeader"].substr(6)),
                  "Ida:secret:4711:" + Machine::This().Identifier);
        EXPECT_EQ(*SettingsManager::Kundennummer, stored);
    }
}

TEST_F(CloudTest, AGuestNetworkOrAWrongClockMayBeWhyACertificateIsRefused) {
    Http::ExtraRoot = "";
    InternetChecker::PingAddress = "255.255.255.255";  // guest networks may block all other servers
    LoginManager::Login("Ida", "secret");
    EXPECT_TRUE(m_app.StepUntil([&] { return Told == "[] Connection error. "; }, 300)) << Told;
    EXPECT_TRUE(Text.find("sign in") != Text.npos && Text.find("date and the time") != Text.npos) << Text;
}

TEST_F(CloudTest, TheUserCanCancelALogin) {
    // Stalled sends half of the body. Half of an empty body would be a complete answer.
    Server.Answer({.Body = "late", .Fault = Fault::Stalled});
    LoginManager::Login("Ida", "secret");
    EXPECT_TRUE(m_app.StepUntil([&] { return !Server.Requests().empty(); }, 300));
    Leave();
    EXPECT_EQ(Told, "[] ");
    Server.Answer({.Body = R"({"encoded": "issued"})"});
    LoginManager::Login("Ida", "secret");
    EXPECT_TRUE(m_app.StepUntil([&] { return !Events.empty(); }, 300));
    EXPECT_EQ(Told, "[] [] Login successful. ");
}

TEST_F(CloudTest, LoginRemovesTheProjectThatCameWithTheApp) {
    for (const char* name : {"Demoprojekt", "Meins"}) {
        auto project = std::make_shared<Projekt>();
        project->UUID =
            name == std::string("Meins") ? Guid::New() : *Guid::Parse("3aed7781-461f-45f3-b9f5-f02a5d8a8012");
        project->Bezeichnung = name;
        project->Insert();
        DataManager::Projekte.push_back(project);
    }
    Server.Answer({.Body = R"({"encoded": "issued"})"});
    LoginManager::Login("Ida", "secret");
    EXPECT_TRUE(m_app.StepUntil([&] { return !Events.empty(); }, 300));
    EXPECT_EQ(Ask("SELECT Bezeichnung FROM Projekt"), "Meins");
    EXPECT_EQ(DataManager::Projekte.size(), 1u);

    const auto renamed = std::make_shared<Projekt>();
    renamed->UUID = *Guid::Parse("3aed7781-461f-45f3-b9f5-f02a5d8a8012");
    renamed->Bezeichnung = "Haus Weber";
    renamed->Insert();
    DataManager::Projekte.push_back(renamed);
    Events.clear();
    Server.Answer({.Body = R"({"encoded": "issued"})"});
    LoginManager::Login("Ida", "secret");
    EXPECT_TRUE(m_app.StepUntil([&] { return !Events.empty(); }, 300));
    EXPECT_TRUE(renamed->HasRow()) << "a renamed demo project belongs to the user";
}

TEST_F(CloudTest, UploadSendsTheWholeDatabase) {
    const struct {
        HttpsServer::Reply reply;
        const char *told, *events;
    } CASES[] = {
        {{.Wait = 0.3}, "[] Upload started. (closed) Cloud import successful. ", "successful "},
        {{.Status = "551 Busy", .Wait = 0.3}, "[] Upload started. (closed) Cloud import cancelled. ", "aborted "},
        {{.Status = "500 Internal Server Error", .Wait = 0.3}, "[] Upload started. (closed) Error. ", "aborted "},
    };
    SettingsManager::Username = "Jürgen Łuk";
    const auto project = Projekt::Create();
    project->Bezeichnung = "Altbau";
    for (const auto& [reply, told, events] : CASES) {
        SCOPED_TRACE(reply.Status);
        Told = Events = "";
        SettingsManager::LastSyncDate = std::nullopt;
        Server.Answer(reply);
        DBUpload::InitializeUpload();
        Upload();  // waits for the running upload, and starts no second one
        EXPECT_EQ(Told, told);
        EXPECT_EQ(Events, events);
        EXPECT_EQ(SettingsManager::LastSyncDate->has_value(), Events == "successful ");
    }
    Told = Events = "";
    Cloud::Host = "127.0.0.1:1";  // no server listens on this port
    Upload();
    EXPECT_EQ(Told, "[] Connection error. ");
    EXPECT_EQ(Events, "aborted ");

    auto request = Server.Requests().at(0);
    EXPECT_EQ(request.Method + request.Path, "POST/api_bim_v2/SorvelService/DataSync");
    EXPECT_EQ(request.Headers["Content-Length"], std::to_string(std::filesystem::file_size(File())));
    std::ofstream(Folder / "received.sdb", std::ios::binary) << request.Body;
    SqliteDatabase received(Folder / "received.sdb");
    EXPECT_EQ(TextOf(received.Execute("PRAGMA integrity_check").at(0)[0].second), "ok");
    EXPECT_EQ(TextOf(received.Execute("SELECT Bezeichnung FROM Projekt").at(0)[0].second), "Altbau");
    EXPECT_EQ(request.Headers["Content-Type"], "application/x-www-form-urlencoded");
    // The header is in Latin-1, which has no Ł.
    EXPECT_EQ(Decoded(request.Headers["CloudHeader"].substr(6)), "J\xFCrgen ?uk:old::" + Machine::This().Identifier);

    Told = Events = "";
    Cloud::Host = Server.Url().substr(8);
    DbManager::UpdateObject("Projekt", project->UUID, {{"ProjektBild", ToDb(Blob{std::string(9'000'000, 'o')})}});
    Server.Answer({.Fault = Fault::EarlyReply});  // reports success though it has received only a part of the file
    Upload();
    EXPECT_EQ(Told, "[] Connection error. ");
    EXPECT_EQ(Events, "aborted ");
}

TEST_F(CloudTest, TheUserIsToldWhyAnUploadCannotStart) {
    const auto files = [this] { return std::distance(std::filesystem::directory_iterator(Folder), {}); };
    {
        const FullDisk disk(100'000);
        Upload();
    }
    EXPECT_EQ(Told, "[] Upload cancelled. ");
    EXPECT_EQ(files(), 3);  // database, settings, log

    std::filesystem::remove(File());
    Upload();
    EXPECT_EQ(Told, "[] Upload cancelled. Database not found. ");
    EXPECT_EQ(Events, "aborted aborted ");
    EXPECT_TRUE(Server.Requests().empty());
}

TEST_F(CloudTest, AnUploadIsNotRememberedAfterLoggingOut) {
    DataManager::Projekte = {Projekt::Create()};
    Server.Answer({.Wait = 0.3});
    const struct {
        const char *username, *credential;
        bool isMarked;
    } CASES[] = {{"Ida", "old", true}, {"Ida", "", false}, {"Otto", "new", false}};
    for (const auto& [username, credential, isMarked] : CASES) {
        SettingsManager::Username = "Ida";
        SettingsManager::Password = "old";
        SettingsManager::LastSyncDate = std::nullopt;
        DBUpload::InitializeUpload();
        EXPECT_TRUE(m_app.StepUntil([&] { return Told.ends_with("started. "); }, 300));
        SettingsManager::Username = username;
        SettingsManager::Password = credential;
        EXPECT_TRUE(m_app.StepUntil([] { return !DBUpload::ActiveUpload(); }, 300));
        EXPECT_EQ(SettingsManager::LastSyncDate->has_value(), isMarked) << username << " " << credential;
    }
}

TEST_F(CloudTest, TheEndOfAnUploadIsReportedAfterTyping) {
    DataManager::Projekte = {Projekt::Create()};
    Entering = true;
    DBUpload::InitializeUpload();
    EXPECT_TRUE(m_app.StepUntil([] { return SettingsManager::LastSyncDate->has_value(); }, 300));
    m_app.Step(5);
    EXPECT_EQ(Told, "[] Upload started. (closed) ");
    Entering = false;
    EXPECT_TRUE(m_app.StepUntil([&] { return Told.ends_with("Cloud import successful. "); }, 300)) << Told;
}

TEST_F(CloudTest, ProjectsCreatedDuringAnUploadDoNotCountAsUploaded) {
    const auto sent = Projekt::Create(), deleted = Projekt::Create();
    DataManager::Projekte = {sent, deleted};
    Http::Timeout = 4;  // the cloud may take ten times as long for its answer
    Server.Answer({.Wait = 4.1});
    DBUpload::InitializeUpload();
    EXPECT_TRUE(m_app.StepUntil([&] { return Told.ends_with("started. "); }, 300));
    Http::Timeout = 60;
    const DateTime read = DateTime::Now();
    const auto late = Projekt::Create();
    DataManager::Projekte = {sent, late};
    EXPECT_TRUE(DeleteProjekt(deleted));
    EXPECT_TRUE(m_app.StepUntil([] { return !DBUpload::ActiveUpload(); }, 300));
    EXPECT_EQ(Events, "successful ");
    ASSERT_TRUE(*sent->StampCloudSync);
    EXPECT_LE(**sent->StampCloudSync, read);
    EXPECT_EQ(*SettingsManager::LastSyncDate, *sent->StampCloudSync);
    EXPECT_EQ(Ask("SELECT StampCloudSync FROM Projekt"), (*sent->StampCloudSync)->ToString() + "\nnone");
}

TEST_F(CloudTest, AnUploadThatEndsDuringTheTourCountsAfterwards) {
    DataManager::Projekte = {Projekt::Create()};
    Server.Answer({.Wait = 0.3});
    DBUpload::InitializeUpload();
    EXPECT_TRUE(m_app.StepUntil([&] { return Told.ends_with("started. "); }, 300));
    {
        const DbManager::InMemoryDatabase tour;
        MainManager::TutorialActive = true;
        Projekt::Create();  // gets the row number of the uploaded project
        EXPECT_FALSE(m_app.StepUntil([] { return !DBUpload::ActiveUpload(); }, 5));
        MainManager::TutorialActive = false;
    }
    EXPECT_TRUE(m_app.StepUntil([] { return !DBUpload::ActiveUpload(); }, 300));
    EXPECT_EQ(Ask("SELECT count(StampCloudSync) FROM Projekt"), "1");
}

TEST_F(CloudTest, NothingOfTheTourIsSent) {
    {
        const DbManager::InMemoryDatabase tour;
        MainManager::TutorialActive = true;
        DBUpload::InitializeUpload();  // as if the tour had begun during the upload's connection check
        EXPECT_FALSE(m_app.StepUntil([&] { return !Told.empty() || !Server.Requests().empty(); }, 1));
        MainManager::TutorialActive = false;
    }
    EXPECT_TRUE(m_app.StepUntil([] { return !DBUpload::ActiveUpload(); }, 300));
    EXPECT_EQ(Events, "successful ");
}

TEST_F(CloudTest, NothingIsSentWithoutAUsableConnection) {
    constexpr const char* NOBODY = "192.0.2.200";  // from a network for documentation; .1 may be a container's router
    const std::string cloud = Cloud::Host, closed = "127.0.0.1:1";
    const struct {
        bool metered, allowed;
        const char* address;
        std::string host;
        bool blocked, available;
    } CASES[] = {
        {false, false, "255.255.255.255", closed, false, false},  // there is no route to this address
        {true, false, "127.0.0.1", cloud, true, false},
        {true, true, "127.0.0.1", closed, false, true},
        {false, false, NOBODY, cloud, false, true},  // as behind a proxy
        {false, false, NOBODY, closed, false, false},
    };
    for (const auto& [metered, allowed, address, host, blocked, available] : CASES) {
        Network::MeteredOverride = metered;
        SettingsManager::AllowMobileData = allowed;
        InternetChecker::PingAddress = address;
        Cloud::Host = host;
        InternetChecker internet;
        EXPECT_TRUE(internet.CheckFinished() || !blocked);
        EXPECT_TRUE(m_app.StepUntil([&] { return internet.CheckFinished(); }, 7.1));
        EXPECT_EQ(internet.InternetAvailable(), available);
        EXPECT_EQ(internet.DataNetworkBlocked(), blocked);
    }
    {
        InternetChecker::PingAddress = "127.0.0.1";
        InternetChecker internet;
        m_app.Jump(3);  // a frame longer than the time limit, which must not hide an answer
        EXPECT_TRUE(internet.CheckFinished() && internet.InternetAvailable());
        InternetChecker::PingAddress = NOBODY;
    }
    Upload();
    LoginManager::Login("Ida", "secret");
    EXPECT_TRUE(m_app.StepUntil([&] { return Told == "Connection error. [] Connection error. "; }, 7.1)) << Told;
    EXPECT_EQ(Events, "aborted ");
    EXPECT_EQ(Server.Requests().size(), 1u);  // only the question whether it can be reached
}

namespace {

Routine Exchange(std::shared_ptr<WebAsync> web, std::string body) {
    co_await web->Write(body);
    co_await web->GetResponse();
}

}

TEST_F(CloudTest, AWebRequestIsGivenUpAfterAMinute) {
    Server.Answer({.Body = "answer"});
    Server.Answer({.Status = "404 Not Found"});
    Server.Answer({.Body = "answer", .Fault = Fault::Stalled});
    const struct {
        const char *state, *message;
    } EXPECTED[] = {{"", ""}, {"response", "404 Not Found"}, {"response", "Request abgebrochen"}};
    for (const auto& [state, message] : EXPECTED) {
        // The timeout of the message has no effect.
        const auto web =
            std::make_shared<WebAsync>(Http::Message{.Method = "POST", .Url = Server.Url("/x"), .AnswerTimeout = 0});
        const auto exchange = GlobalKivra::Instance()->Start(Exchange(web, "question"));
        EXPECT_TRUE(m_app.StepUntil([&] { return !exchange.Running(); }, 61));
        EXPECT_EQ(web->errorState, state);
        EXPECT_EQ(web->errorMessage, message);
        EXPECT_EQ(web->webResponse ? web->webResponse->Body() : "none",
                  *state ? *message == '4' ? "" : "none" : "answer");
    }
    EXPECT_EQ(Server.Requests().at(0).Body, "question");
    EXPECT_EQ(Told, "Error. ");
}
