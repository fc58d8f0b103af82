#include "core/Logger.h"
#include "core/MainManager.h"
#include "engine/base/Clock.h"
#include "engine/device/Screen.h"
#include "engine/resources/Load.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"
#include "support/HandheldGuard.h"
#include "ui/GalleryApp.h"
#include "ui/popups/PopUpManager.h"
#include "ui/popups/Statusbar.h"

namespace {

class PopUpsTest : public GalleryApp {
protected:
    // Records the events of the pop-up in m_told.
    Ref<PopUp> Watch(Ref<PopUp> popUp) {
        PopUp* const owner = popUp.Raw();
        popUp->OnOkButtonClicked.Add(owner, [this] { m_told += "ok "; });
        popUp->OnCancelButtonClicked.Add(owner, [this] { m_told += "cancel "; });
        popUp->OnCustomButtonClicked.Add(
            owner, [this](const std::string& text, int position) { m_told += text + std::to_string(position) + " "; });
        popUp->OnDestroyed.Add(owner, [this] { m_told += "closed "; });
        m_app.Step(15);  // longer than a double click
        return popUp;
    }
    std::string Told() { return std::exchange(m_told, ""); }
    static Ref<PopUp> Message(PopUpStyle style, const std::string& text = "Text") {
        return PopUpManager::ShowMessageBox(text, "Titel", style, MessageType::Info);
    }
    static Ref<PopUp> Panel(bool fade) {
        const Ref<Rect> content = Scene::New("Content")->Add<Rect>();
        content->Size = {300, 100};
        return PopUpManager::ShowCustomPanel(content, "", PopUpStyle::OK_Cancel, PopUpPosition::Bottom,
                                             ButtonPosition::Top, fade);
    }

    const Ref<Canvas> m_canvas = Scene::New("Canvas")->Add<Canvas>();
    std::string m_told;
};

TEST_F(PopUpsTest, ButtonsAndBackKeyCloseItAndAreReported) {
    struct Case {
        PopUpStyle style;
        const char *tapped, *told, *byBackKey;
    };
    for (const Case& c : {Case{PopUpStyle::OK, "OK", "ok closed ", "ok closed "},
                          {PopUpStyle::Cancel, "Abbrechen", "cancel closed ", "cancel closed "},
                          {PopUpStyle::OK_Cancel, "OK", "ok closed ", "cancel closed "},
                          {PopUpStyle::Yes_No, "Nein", "cancel closed ", "cancel closed "}}) {
        Watch(Message(c.style));
        m_app.Tap(c.tapped);
        EXPECT_EQ(Told(), c.told) << c.tapped;
        Watch(Message(c.style));
        m_app.Back();
        m_app.Step();
        EXPECT_EQ(Told(), c.byBackKey) << c.tapped;
        EXPECT_FALSE(m_app.Shows("Titel"));
    }
    Watch(PopUpManager::ShowMessageBox("Text", "Titel", MessageType::None, {"Kamera", "Galerie"}));
    m_app.Back();
    m_app.Step();
    EXPECT_EQ(Told(), "");
    m_app.Tap("Galerie");
    EXPECT_EQ(Told(), "Galerie1 closed ");
}

TEST_F(PopUpsTest, KeysAnswerAndDeleteNothing) {
    const auto strike = [this](std::initializer_list<Key> keys) {
        for (const Key key : keys) {
            m_app.Strike(key);
            m_app.Step();
        }
        return Told();
    };
    Watch(Message(PopUpStyle::OK));
    EXPECT_EQ(strike({Key::Enter}), "ok closed ");
    Watch(Message(PopUpStyle::Delete));
    EXPECT_EQ(strike({Key::Enter, Key::Tab, Key::Enter}), "");
    EXPECT_EQ(strike({Key::Escape}), "cancel closed ");
}

TEST_F(PopUpsTest, ADoubleClickOnAnAnswerIsForNothingBelow) {
    const Ref<Button> below = Scene::New("Below")->Add<Button>();
    below->Host().SetParent(m_canvas->Host(), Keep::Local);
    below->Get<Rect>()->SetAnchor("fill");
    below->OnClick.Add(below.Raw(), [this] { m_told += "below "; });
    for (const int frames : {1, 15}) {
        Watch(Message(PopUpStyle::OK));
        const vec2 answer = m_app.PointOf("OK");
        m_app.Tap(answer);
        m_app.Step(frames);
        m_app.Tap(answer);
        EXPECT_EQ(Told(), frames == 1 ? "ok closed " : "ok closed below ");
    }
}

TEST_F(PopUpsTest, ADoubleClickAnswersOneQuestion) {
    Watch(Message(PopUpStyle::Yes_No))->OnOkButtonClicked.Add(m_canvas.Raw(), [] { Message(PopUpStyle::Yes_No); });
    const vec2 yes = m_app.PointOf("Ja");
    for (int i = 0; i < 2; ++i) {
        m_app.Tap(yes);
        m_app.Step();
    }
    EXPECT_TRUE(PopUpManager::ActivePopUp());
}

TEST_F(PopUpsTest, TabStaysOnTheTopmost) {
    Watch(Panel(true))->TabConfirms = true;
    const Ref<PopUp> message = Message(PopUpStyle::OK);
    m_app.Step();
    m_app.Strike(Key::Tab);
    m_app.Step();
    EXPECT_EQ(Told(), "");
    ASSERT_TRUE(Ui::Selected());
    EXPECT_TRUE(Ui::Selected()->IsBelow(message->Host()));
}

TEST_F(PopUpsTest, ThePlanIsLockedUntilTheLastPopUpCloses) {
    const Ref<PopUp> first = Watch(Panel(true)), second = Watch(Message(PopUpStyle::OK));
    EXPECT_EQ(PopUpManager::ActivePopUp(), second);
    first->ForceDelete();
    EXPECT_EQ(Told(), "closed ");
    EXPECT_TRUE(MainManager::LockRaycast);
    EXPECT_EQ(PopUpManager::ActivePopUp(), second);

    const Ref<PopUp> third = Watch(Panel(false));
    third->ForceDelete();
    EXPECT_EQ(PopUpManager::ActivePopUp(), second);  // the pop-up below is in front again
    second->ForceDelete();
    EXPECT_FALSE(MainManager::LockRaycast);
    EXPECT_FALSE(PopUpManager::ActivePopUp());
    Watch(Panel(false));
    EXPECT_FALSE(MainManager::LockRaycast);
}

TEST_F(PopUpsTest, ClosingAnOutdatedMessageLeavesOthersOpen) {
    const I18n_String begun("Upload begonnen", "Upload started");
    for (const auto& [waits, hasOther] : {std::pair(true, false), {false, false}, {false, true}}) {
        std::optional<LoadingScreen> loading;
        if (waits) loading.emplace("Lade Projekt");  // postpones the message
        Tell({"Text"}, begun);
        if (hasOther) Tell({"Speicher voll"}, {"Fehler"});
        Messages::ToUser->CloseMessageBox(begun);
        loading.reset();
        m_app.Step(2);
        EXPECT_EQ(m_app.Shows("Speicher voll"), hasOther);
        EXPECT_EQ(bool(PopUpManager::ActivePopUp()), hasOther);
    }
}

TEST_F(PopUpsTest, AnOpenPopUpCountsAsEnteringButNoOtherLock) {
    const Lock::Holder table = MainManager::LockRaycast.Hold();
    EXPECT_FALSE(Messages::ToUser->IsEntering());
    const Ref<PopUp> keypad = Watch(Panel(true));
    EXPECT_TRUE(Messages::ToUser->IsEntering());
}

TEST_F(PopUpsTest, APopUpClosesEvenIfItsHandlerFails) {
    ExpectErrors();
    Message(PopUpStyle::OK)->OnOkButtonClicked.Add(PopUpManager::ActivePopUp().Raw(), [] {
        throw std::runtime_error("disk full");
    });
    m_app.Step();
    m_app.Tap("OK");
    EXPECT_FALSE(PopUpManager::ActivePopUp());
    EXPECT_FALSE(MainManager::LockRaycast);
    ASSERT_EQ(Errors.size(), 1u);
    EXPECT_NE(Errors[0].find("disk full"), std::string::npos);
}

TEST_F(PopUpsTest, MessagesFitTheirTextAndTheScreen) {
    const std::string line =
        "Dieser Text ist viel länger als eine Zeile, und er wird umgebrochen, damit man ihn ganz sieht.";
    const auto box = [&] { return BoxOf(PopUpManager::ActivePopUp()->Find("OuterPanel")); };
    Watch(Message(PopUpStyle::OK));
    EXPECT_EQ(box(), "200 228 400 144");
    m_app.Tap("OK");
    Watch(Message(PopUpStyle::OK, "Die Daten werden nun in die Cloud importiert!"));
    EXPECT_EQ(box(), "179 228 442 144");  // the text fits into one line
    m_app.Tap("OK");
    const Ref<PopUp> popUp = Watch(Message(PopUpStyle::OK, line));
    EXPECT_EQ(box(), "100 216 600 168");
    m_app.Resize(500, 800);
    m_app.Step(2);
    EXPECT_EQ(box(), "30 304 440 192");
    EXPECT_EQ(PopUpManager::ActivePopUp(), popUp);
    Told();
    m_app.Tap("OK");
    EXPECT_EQ(Told(), "ok closed ");
    Watch(Message(PopUpStyle::OK));
    m_app.Resize(360, 800);
    m_app.Step(2);
    EXPECT_EQ(box(), "0 328 360 144");
    m_app.Tap("OK");

    // A text that is too long for the screen can be scrolled, and the buttons stay on the screen.
    m_app.Resize(800, 300);
    Watch(Message(PopUpStyle::OK, line + line + line + line + line + line));
    EXPECT_EQ(box(), "100 0 600 300");
    const Ref<Rect> text = PopUpManager::ActivePopUp()->Find<Rect>("OuterPanel/InnerPanel/TextPanel/Text");
    m_app.Drag({400, 100}, {400, 280}, 0.5);
    m_app.Step(30);
    EXPECT_EQ(text->At->y, text->Height() - 200);
}

TEST_F(PopUpsTest, ContentLiesBelowButtonsAtTheTop) {
    Watch(Panel(true));
    const Ref<PopUp> popUp = PopUpManager::ActivePopUp();
    EXPECT_EQ(BoxOf(popUp->Find("OuterPanel/ButtonPanel")), "250 444 300 56");
    EXPECT_EQ(BoxOf(popUp->Find("OuterPanel/InnerPanel/Content")), "250 500 300 100");
}

TEST_F(PopUpsTest, ItsButtonsStayInReachWhenTheWindowGetsSmaller) {
    const Ref<Rect> content = Scene::New("Content")->Add<Rect>();
    content->Size = {500, 480};
    const Ref<PopUp> popUp = PopUpManager::ShowCustomPanel(content, "Titel");
    const auto boxAt = [&](int width, int height) {
        m_app.Resize(width, height);
        m_app.Step(2);
        return BoxOf(popUp->Find("OuterPanel"));
    };
    EXPECT_EQ(boxAt(800, 600), "150 10 500 580");
    EXPECT_EQ(boxAt(400, 400), "0 0 400 400");
    EXPECT_EQ(boxAt(800, 600), "150 10 500 580");
}

TEST_F(PopUpsTest, KeysAndPopUpsWaitForTheLoadingScreen) {
    Watch(Message(PopUpStyle::OK));
    const auto status = [&] {
        m_app.Step(18);  // 30 fixed steps
        return *m_canvas->Find<Text>("StatusText")->Text;
    };
    {
        const LoadingScreen loading("Lade Projekt");
        EXPECT_EQ(status(), "Lade Projekt..");
        m_app.Back();
        m_app.Step();
        EXPECT_EQ(Told(), "");
        auto upload = std::make_unique<LoadingScreen>("Lade Daten hoch");
        {
            const LoadingScreen photos("Lade Fotos");
            EXPECT_EQ(status(), "Lade Fotos..");
            upload.reset();
            EXPECT_EQ(status(), "Lade Fotos..");
        }
        EXPECT_EQ(status(), "Lade Projekt..");
    }
    EXPECT_FALSE(LoadingScreen::IsActive());
    EXPECT_FALSE(m_canvas->TryFind("LoadingScreen"));
    EXPECT_TRUE(MainManager::LockRaycast);  // still locked by the message
    m_app.Step();
    EXPECT_EQ(Told(), "ok closed ");  // the back key takes effect after the loading screen
    EXPECT_FALSE(MainManager::LockRaycast);
}

TEST_F(PopUpsTest, ALoadingScreenMayCoverAPart) {
    const Ref<Object> part = Scene::New("Part");
    part->SetParent(m_canvas->Host(), Keep::Local);
    part->Add<Rect>()->Size = {300, 200};
    Overlay loading("Prefabs/GUI/ViewElements/LoadingScreen");
    loading.Show(part);
    loading.Show(part);
    m_app.Step();
    EXPECT_EQ(BoxOf(loading.Shown()), BoxOf(part));
    EXPECT_TRUE(MainManager::LockRaycast);
    loading.Hide();
    EXPECT_EQ(part->ChildCount(), 0) << "the second call shows nothing";
    EXPECT_FALSE(MainManager::LockRaycast);
}

TEST_F(PopUpsTest, KeysPressedWhileLoadingDoNotCloseAMessage) {
    {
        const LoadingScreen loading("Lade Projekt");
        Tell("Nicht geöffnet", "Fehler");
        m_app.Back();
        m_app.Step();
    }
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Nicht geöffnet"));
    m_app.Back();
    m_app.Step();
    EXPECT_FALSE(m_app.Shows("Nicht geöffnet"));
}

TEST_F(PopUpsTest, ALoadingScreenCanBeCancelledIfItAllowsThat) {
    Watch(Message(PopUpStyle::OK));
    std::unique_ptr<LoadingScreen> loading;
    const auto load = [&] { loading = std::make_unique<LoadingScreen>("Lade Daten hoch", [&] { loading.reset(); }); };
    load();
    m_app.Step();
    m_app.Tap("LeaveButton");
    EXPECT_FALSE(loading);
    load();
    m_app.Step();
    m_app.Back();
    m_app.Step(2);
    EXPECT_FALSE(loading);
    EXPECT_EQ(Told(), "");  // the message below is still there
}

TEST_F(PopUpsTest, AskForAWiderScreenWhileOneIsNeeded) {
    const Ref<Canvas> above = Scene::New("TurnCanvas")->Add<Canvas>();
    above->Order = 20;
    above->Host().Tag = "Guide";
    Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/ForceRotationScreen"), &above->Host());
    const struct {
        bool held;
        glm::ivec2 size;
        float dpi;
        const char* asks;
    } CASES[] = {{true, {800, 1280}, 160, "Bitte das Gerät quer halten"},
                 {true, {1280, 800}, 160, nullptr},
                 {false, {800, 1280}, 96, nullptr},
                 {false, {683, 768}, 112, nullptr},  // half the screen of a laptop
                 {false, {960, 1080}, 166, nullptr},
                 {false, {600, 800}, 96, "Bitte das Fenster breiter ziehen"},
                 {false, {960, 800}, 220, "Bitte das Fenster breiter ziehen"}};
    for (const auto& [held, size, dpi, asks] : CASES) {
        SCOPED_TRACE(asks ? asks : "nothing");
        std::optional<HandheldGuard> device;
        if (held) device.emplace();
        m_app.Resize(size.x, size.y, dpi);
        Screen::AllowOrientations(Screen::Orientations::LandscapeOnly);
        m_app.Step(2);
        EXPECT_EQ(m_app.Shows("Cover"), asks != nullptr);
        EXPECT_EQ(MainManager::LockRaycast, asks != nullptr);
        EXPECT_TRUE(!asks || m_app.Shows(asks));
        Watch(Message(PopUpStyle::OK));
        m_app.Strike(Key::Enter);
        m_app.Step();
        EXPECT_EQ(Told(), asks ? "" : "ok closed ");  // a covered pop-up gets no keys
        if (const Ref<PopUp> covered = PopUpManager::ActivePopUp()) covered->ForceDelete();
        Told();
        Screen::AllowOrientations(Screen::Orientations::All);
        m_app.Step();
        EXPECT_FALSE(m_app.Shows("Cover"));
        EXPECT_FALSE(MainManager::LockRaycast);
    }
}

TEST_F(PopUpsTest, SwipingOverTheStatusBarOpensTheLog) {
    Statusbar::Log("zu früh", StatusType::Error);  // ignored, as there is no status bar yet
    Statusbar::SetParent(m_canvas->Get<Rect>());
    Statusbar::Log("Fehler beim Speichern", StatusType::Error);
    Logger::Log("Platte voll");
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("Fehler beim Speichern"));
    m_app.Drag({20, 15}, {20 + 640, 15});  // exactly 80 % of the width are not enough
    m_app.Drag({700, 15}, {10, 15});
    EXPECT_FALSE(PopUpManager::ActivePopUp());
    m_app.Drag({20, 15}, {20 + 642, 15});
    ASSERT_TRUE(PopUpManager::ActivePopUp());
    EXPECT_EQ(BoxOf(PopUpManager::ActivePopUp()->Find("OuterPanel/InnerPanel")), "80 60 640 480");

    m_app.Resize(500, 800);
    m_app.Step(2);
    EXPECT_EQ(BoxOf(PopUpManager::ActivePopUp()->Find("OuterPanel/InnerPanel")), "50 80 400 640");
    EXPECT_NE(PopUpManager::ActivePopUp()
                  ->Find<Text>("OuterPanel/InnerPanel/LogViewer/Content/Text")
                  ->Text->find("Platte voll"),
              std::string::npos);
    EXPECT_TRUE(MainManager::LockRotation);
    m_app.Tap("OK");
    EXPECT_FALSE(MainManager::LockRotation);

    for (const bool hide : {true, false}) {
        Statusbar::Hide(hide);
        m_app.Step(8);
        EXPECT_EQ(BoxOf(m_canvas->Find("Statusbar")), hide ? "0 800 500 30" : "0 770 500 30");
    }
}

}
