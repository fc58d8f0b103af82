#include <sys/stat.h>

#include "data/Media.h"
#include "engine/device/PendingOperation.h"
#include "engine/ui/Canvas.h"
#include "screens/ProjectScreensApp.h"
#include "screens/photos/FotoGrid.h"
#include "screens/photos/FotoSceneViewController.h"
#include "screens/photos/FotoViewController.h"
#include "screens/photos/PictureChooser.h"
#include "screens/project/MediaController.h"
#include "support/FakeCamera.h"
#include "ui/VisibleCanvas.h"

namespace {

// Fixture with an open project and a fake camera, which delivers when the test calls Deliver().
class PhotoScreens : public ProjectScreensApp {
protected:
    PhotoScreens() {
        DeviceCamera::Device = std::make_unique<FakeCamera>(Camera);
        Open({"Haus"});
        m_app.Tap("Haus");
        Slide();
    }
    ~PhotoScreens() override { DeviceCamera::Device = std::make_unique<DeviceCamera>(); }

    static std::string Jpeg(int width, int height) { return Picture(width, height, Colour()).EncodeJpeg(90); }
    static void AddFotos(int count, ProgrammKontext section = ProgrammKontext::Projekt) {
        for (int i = 0; i < count; ++i) ASSERT_TRUE(DataManager::Current_Projekt->AddFoto(Jpeg(640, 480), section));
    }
    // Lets the camera deliver files, and waits until the app has stored them.
    void Deliver(std::vector<PictureFile> files) {
        Camera.Taken(std::move(files));
        Settle();
    }
    void Settle() {
        EXPECT_TRUE(m_app.StepUntil([] { return !PendingOperation::Any(); }, 20));
        m_app.Step(3);
    }
    DeviceCamera::Answers Camera;
};

TEST_F(PhotoScreens, PhotosOfTheCameraAreStoredOnceAndScaled) {
    Tap("Neues Foto");
    Tap("FotoButton");
    Tap("AddButton");  // the camera is opened a second time, by another screen
    const std::string half = Jpeg(500, 500).substr(0, 2000);
    const std::string hollow = "\xFF\xD8\xFF\xD9";  // a complete JPEG file without a picture
    Deliver({{Jpeg(3000, 1500)},
             {"no picture", "T\xFCr.gif"},
             {Picture(300, 600).EncodePng()},
             {half, "b.jpg"},
             {hollow, "c.jpg"}});
    EXPECT_TRUE(m_app.Shows("Foto nicht gespeichert"));
    EXPECT_TRUE(
        m_app.Shows("3 Fotos konnten nicht gelesen werden: Tür.gif, b.jpg, c.jpg\n"
                    "Möglich sind Bilder im Format JPEG oder PNG."));
    Tap("OK");
    EXPECT_TRUE(m_app.Shows("2 Fotos"));
    EXPECT_EQ(Ask("SELECT count(*) FROM Media"), "2");
    const auto& fotos = DataManager::Current_Projekt->Fotos;
    ASSERT_EQ(fotos.size(), 2u);
    EXPECT_EQ(fotos[0].Size, glm::ivec2(1024, 512));
    EXPECT_EQ(fotos[1].Size, glm::ivec2(300, 600));
    EXPECT_EQ(Ask("SELECT count(*) FROM Media WHERE hex(substr(Content, 1, 2)) = 'FFD8'"), "2");  // both as JPEG

    DbManager::Connection().Execute(
        "CREATE TRIGGER Full BEFORE INSERT ON Media BEGIN SELECT RAISE(ABORT, 'disk full'); END");
    Tap("AddButton");
    Deliver({{Jpeg(300, 300)}});
    EXPECT_TRUE(m_app.Shows("1 Foto konnte nicht gespeichert werden. Technischer Grund: disk full"));
    DbManager::Connection().Execute("DROP TRIGGER Full");
    Tap("OK");

    Tap("AddButton");
    Camera.Missing();
    m_app.Step(5);
    EXPECT_TRUE(m_app.Shows("Fotos wählen"));
    Tap("Abbrechen");
    EXPECT_EQ(Ask("SELECT count(*) FROM Media"), "2");
}

TEST_F(PhotoScreens, ChosenPhotosAreStoredWhateverTheUserDoesMeanwhile) {
    AddFotos(2);
    Tap("Neues Foto");
    Back();
    Deliver({{Jpeg(300, 300)}});
    Tap("Haus");
    EXPECT_TRUE(m_app.Shows("Fotos (3)"));

    Tap("Neues Foto");
    Camera.Taken({{Jpeg(3000, 2000)}, {"no picture", "a.gif"}, {Jpeg(300, 300)}});
    EXPECT_TRUE(LoadingScreen::IsActive());
    App::Quit();
    m_app.Step();
    EXPECT_FALSE(m_app.Quitting());
    Settle();
    EXPECT_FALSE(m_app.Quitting());
    EXPECT_TRUE(m_app.Shows("Foto nicht gespeichert"));
    Tap("OK");
    EXPECT_TRUE(m_app.Shows("Fotos (5)"));

    const std::filesystem::path distant = Folder / "distant.jpg";
    mkfifo(distant.c_str(), 0600);
    Tap("Neues Foto");
    Camera.Taken({{.Path = distant}, {Jpeg(300, 300)}});
    App::Quit();
    Slide();
    EXPECT_TRUE(m_app.Tree().find("Lade Fotos, danach schließt Brimova") != std::string::npos);
    Tap("LeaveButton");
    std::ofstream(distant).close();  // ends the read that blocks on the pipe
    EXPECT_TRUE(m_app.Shows("2 Fotos konnten nicht gespeichert werden, da Sie das Laden beendet haben."));
    Tap("OK");

    Tap("Neues Foto");
    Camera.Taken({{Jpeg(3000, 2000)}});
    App::Quit();
    EXPECT_TRUE(m_app.StepUntil([&] { return m_app.Quitting(); }, 20));
    EXPECT_EQ(Ask("SELECT count(*) FROM Media"), "6");
}

TEST_F(PhotoScreens, PhotosAreChosenInTheAppIfTheDesktopHasNoDialog) {
    const std::filesystem::path pictures = Folder / "Bilder", cellar = pictures / "Keller";
    std::filesystem::create_directories(cellar);
    std::filesystem::create_directory(pictures / "Leer");
    std::ofstream(pictures / "Haus.JPG") << Jpeg(40, 30);
    std::ofstream(cellar / "Kessel.png") << Picture(40, 30).EncodePng();
    std::ofstream(cellar / "Brief.txt") << "no picture";
    PictureChooser::Folder = pictures;
    Tap("Neues Foto");
    Camera.Missing();
    Settle();
    for (const int finger : {0, 1}) m_app.Press(finger, m_app.PointOf("Keller") + vec2(100 * finger, 0));
    m_app.Step(3);
    // The first release opens the folder. The second finger then lies on another entry than it has pressed.
    for (const int finger : {0, 1}) m_app.Release(finger);
    m_app.Step(15);
    EXPECT_TRUE(m_app.Shows("Kessel.png"));
    Tap("Eine Ebene höher");
    for (const char* doubleClicked : {"Haus.JPG", "Keller"}) {
        const vec2 place = m_app.PointOf(doubleClicked);
        m_app.Tap(place);
        m_app.Tap(place);
        m_app.Step(15);
    }
    EXPECT_FALSE(m_app.Shows("Haus.JPG"));
    EXPECT_FALSE(m_app.Shows("Brief.txt"));
    EXPECT_FALSE(m_app.Shows("Keine JPEG- oder PNG-Bilder"));
    Tap("Kessel.png");
    Tap("Eine Ebene höher");
    Tap("Leer");
    EXPECT_TRUE(m_app.Shows("Keine JPEG- oder PNG-Bilder"));
    Tap("OK");
    Settle();
    EXPECT_EQ(Ask("SELECT count(*) FROM Media"), "2");
    EXPECT_EQ(DataManager::Current_Projekt->Fotos.size(), 2u);
}

TEST_F(PhotoScreens, ALowWindowShowsARowOfPhotosAndANote) {
    m_app.Resize(800, 500);
    m_app.Step(2);
    Tap("Neues Foto");
    Deliver({{Jpeg(300, 300)}});
    Tap("Neue Notiz");
    Tap("btnBack");
    for (const auto& [entry, below] : {std::pair("Fotos/FotoButton", "FotoPanel/PanelLayer/Content/AddButton"),
                                       {"Notizen/Row", "NotizPanel/PanelLayer/Content/AddButton"}})
        EXPECT_GT(Screen()->Find<Rect>(entry)->ScreenBox().Low.y + 1,
                  Screen()->Find<Rect>(below)->ScreenBox().High().y);
}

TEST_F(PhotoScreens, LatePhotosAppearOnTheCurrentScreen) {
    Tap("Neues Foto");
    m_app.Resize(600, 1000);
    m_app.Step(2);
    Deliver({{Jpeg(300, 300)}});
    EXPECT_TRUE(m_app.Shows("Fotos (1)"));
    m_app.Resize(1280, 800);
    m_app.Step(2);
    Tap("Neues Foto");
    Tap("FotoButton");
    Deliver({{Jpeg(300, 300)}});
    EXPECT_TRUE(m_app.Shows("2 Fotos"));
}

TEST_F(PhotoScreens, SelectedPhotosAreDeletedAndFailuresReported) {
    AddFotos(4);
    Tap("FotoButton");
    Tap("Edit");
    m_app.Tap(m_app.PointOf("Grid/FotoButton", 3));
    Tap("Cancel");
    Tap("Edit");
    Tap("DeleteButton");
    EXPECT_TRUE(m_app.Shows("Keine Auswahl")) << "cancelling clears the selection";
    Tap("OK");
    EXPECT_FALSE(m_app.Shows("DeleteButton"));

    Tap("Edit");
    for (const int tile : {1, 2, 4}) m_app.Tap(m_app.PointOf("Grid/FotoButton", tile));
    m_app.Tap("DeleteButton");
    Tap("Nein");
    EXPECT_EQ(Screen()->Below<FotoGrid>()->Selected().size(), 3u);
    DbManager::Connection().Execute(
        "CREATE TRIGGER Keep BEFORE DELETE ON Media WHEN old.ID = 2 "
        "BEGIN SELECT RAISE(ABORT, 'in use'); END");
    m_app.Tap("DeleteButton");
    EXPECT_TRUE(m_app.Shows("3 Fotos löschen?"));
    Tap("Ja");
    EXPECT_TRUE(m_app.Shows("2 Fotos gelöscht!\n1 Foto konnte nicht gelöscht werden. Technischer Grund: in use"));
    Tap("OK");
    EXPECT_EQ(Ask("SELECT ID FROM Media"), "2\n3");
    EXPECT_EQ(Ask("PRAGMA freelist_count"), "0") << "the file still contains deleted photos";
    EXPECT_TRUE(m_app.Shows("2 Fotos"));
    EXPECT_TRUE(m_app.Shows("AddButton"));
}

TEST_F(PhotoScreens, TheViewerShowsTheTappedPhotoAndKeepsItWhenTheDeviceIsTurned) {
    AddFotos(2, ProgrammKontext::Dach);
    AddFotos(1, ProgrammKontext::Heizung);
    AddFotos(2, ProgrammKontext::Dach);
    Tap("FotoButton");
    EXPECT_TRUE(m_app.Shows("5 Fotos"));
    Back();
    Tap("Fotos/FotoButton");
    EXPECT_EQ(Screen()->LeftCaption.de, "Fotos");
    Back();
    Screen()->Below<MediaController>()->Kontext = ProgrammKontext::Dach;
    Screen()->Below<MediaController>()->FotoButtonClicked();
    Slide();
    EXPECT_TRUE(m_app.Shows("4 Fotos (Dach)"));
    m_app.Tap(m_app.PointOf("Grid/FotoButton", 3));
    Slide();
    EXPECT_TRUE(m_app.Shows("Kontext"));
    EXPECT_EQ(Screen()->LeftCaption.de, "4 Fotos (Dach)");
    const auto shown = [&] {
        const Area box = Screen()->Find<Rect>("Mask/ImagePanel/Foto3")->ScreenBox();
        return std::pair(glm::round(box.Centre()), glm::round(box.Size));
    };
    EXPECT_EQ(shown(), std::pair(vec2(640, 375), vec2(640, 480)));
    m_app.Resize(1000, 530);
    m_app.Step(2);
    EXPECT_EQ(shown(), std::pair(vec2(500, 240), vec2(640, 480)));  // fills the height up to the navigation bar
    m_app.Resize(600, 1000);
    m_app.Step(2);
    EXPECT_EQ(shown(), std::pair(vec2(300, 475), vec2(600, 450)));

    const Ref<Media> third = DataManager::Current_Projekt->Fotos[3], last = DataManager::Current_Projekt->Fotos[4];
    m_app.Strike(Key::Right);
    Slide();
    Tap("btnRight");
    Tap("Nein");
    EXPECT_EQ(Screen()->Name(), "FotoView");
    Tap("btnRight");
    Tap("Ja");
    EXPECT_TRUE(m_app.Shows("3 Fotos (Dach)"));
    EXPECT_TRUE(third) << "the photo in view is deleted, not the one that was opened";
    EXPECT_FALSE(last);
}

TEST_F(PhotoScreens, TheViewerOverASceneOnlyReportsDeleting) {
    AddFotos(1);
    const Ref<Media> foto = DataManager::Current_Projekt->Fotos[0];
    const auto viewer = ViewController::Create<FotoSceneViewController>(Screen()->Above<Canvas>()->Host());
    VisibleCanvas::Add(viewer->Get<Rect>());
    std::string heard;
    viewer->OnDeleteClicked.Add(viewer.Raw(),
                                [&](const Ref<Media>& asked) { heard += asked == foto ? "delete " : "? "; });
    viewer->OnBackClicked.Add(viewer.Raw(), [&] {
        heard += "back ";
        viewer->FadeOut();
    });
    viewer->Initialize(foto);
    viewer->FadeIn();
    Slide();
    Tap("FotoSceneView/NavigationBar/btnRight");
    Tap("Ja");
    Tap("FotoSceneView/NavigationBar/btnBack");
    EXPECT_EQ(heard, "delete back ");
    EXPECT_FALSE(viewer);
    EXPECT_TRUE(foto->Image);
}

}
