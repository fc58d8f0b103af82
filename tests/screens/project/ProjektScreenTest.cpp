#include "data/Adresse.h"
#include "data/Media.h"
#include "engine/device/OpenLink.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Ui.h"
#include "screens/GUIController.h"
#include "screens/ProjectScreensApp.h"
#include "screens/project/AdressViewController.h"
#include "screens/project/ProjektdatenSettings.h"
#include "screens/shared/Chooser.h"
#include "screens/shared/ContactLinks.h"
#include "ui/screens/ToggleBarController.h"

namespace {

class ProjektScreen : public ProjectScreensApp {
protected:
    void OpenProject() {
        Open({"Altbau Hofmann"});
        m_app.Tap("Altbau Hofmann");
        ASSERT_TRUE(m_app.StepUntil([&] { return m_app.Shows("Projektadresse"); }, 3));
        m_app.Step(20);
    }
    // Opens a project without the addresses of the roles in `missing`. The app cannot create them, as the disk is full.
    void OpenOnFullDisk(const std::string& missing) {
        DbManager::InitDBConnection();
        Projekt::Create();
        DbManager::Connection().Execute("DELETE FROM Adresse WHERE AdressTyp IN (" + missing + ")");
        DbManager::Connection().Execute(
            "CREATE TRIGGER full BEFORE INSERT ON Adresse WHEN NEW.AdressTyp < 4 BEGIN SELECT RAISE(ABORT, "
            "'database or disk is full'); END");
        Open();
        Tap("Projekt 1");
    }
    static constexpr const char* TOWNS = "SELECT AdressTyp, Ort FROM Adresse WHERE AdressTyp < 4 ORDER BY AdressTyp";
    void Write(const std::string& field, const std::string& text) {
        m_app.Tap(field);
        m_app.Strike(Key('a'), false, true);
        m_app.Type(text);
        m_app.Step();
    }
};

TEST_F(ProjektScreen, TypedTextIsStoredAndShownInBothLayouts) {
    OpenProject();
    Write("PLZ", "86919");
    Write("Bezeichnung", "Neubau");  // the tap ends the editing of PLZ
    EXPECT_EQ(Ask("SELECT Plz FROM Adresse WHERE AdressTyp = 0"), "86919");
    m_app.Resize(800, 1280);  // turning the device stores what is being typed
    m_app.Step(2);
    EXPECT_EQ(Ask("SELECT Bezeichnung FROM Projekt"), "Neubau");
    EXPECT_TRUE(m_app.Shows("Portrait/Content"));
    EXPECT_TRUE(m_app.Shows("86919"));
    EXPECT_TRUE(m_app.Shows("Neubau"));
    m_app.Type(" West");  // typing goes on after the turn
    m_app.Tap("Anrede");
    m_app.Tap("Eheleute");
    EXPECT_EQ(DataManager::Current_Projekt->Projektadresse->Anrede, "Eheleute");
    EXPECT_EQ(*DataManager::Current_Projekt->Bezeichnung, "Neubau West");

    m_app.Resize(1280, 800);
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Eheleute"));
    for (const glm::ivec2 size :
         {glm::ivec2(790, 700), glm::ivec2(1000, 450)}) {  // landscape, but too small for two columns
        m_app.Resize(size.x, size.y);
        m_app.Step(2);
        EXPECT_TRUE(m_app.Shows("Portrait/Content"));
    }
}

TEST_F(ProjektScreen, ATapOnAFieldIsNoEditing) {
    DbManager::InitDBConnection();
    Projekt::Create();
    DbManager::Connection().Execute("UPDATE Projekt SET Kennung = NULL, StampEdit = NULL");  // as in older files
    Open();
    Tap("Projekt 1");
    m_app.Tap("Kennung");
    m_app.Tap("Bezeichnung");
    EXPECT_EQ(Ask("SELECT Kennung IS NULL AND StampEdit IS NULL FROM Projekt"), "1");
}

TEST_F(ProjektScreen, TheTabKeyLeadsFromFieldToField) {
    OpenProject();
    Write("PLZ", "86919");
    for (const char* text : {"Utting", "Holzhausen"}) {
        m_app.Strike(Key::Tab);
        m_app.Type(text);
    }
    m_app.Strike(Key::Tab, true);
    m_app.Strike(Key::End);  // Tab selects the text, which typing would replace
    m_app.Type(" am Ammersee");
    m_app.Strike(Key::Enter);
    m_app.Step();
    EXPECT_EQ(Ask("SELECT Plz || ', ' || Ort || ', ' || Ortsteil FROM Adresse WHERE AdressTyp = 0"),
              "86919, Utting am Ammersee, Holzhausen");
}

TEST_F(ProjektScreen, EachRoleHasItsOwnAddress) {
    OpenProject();
    const Projekt& project = *DataManager::Current_Projekt;
    project.Bauherr->Ort = "Utting";
    project.Projektadresse->Titel = "Dr.";
    const std::string addresses = "SELECT ifnull(Titel, 'none') || ifnull(Ort, 'none') FROM Adresse";
    const std::string before = Ask(addresses);

    m_app.Tap("Sachbearbeiter");
    Write("Ortsteil", "Holz");  // before the bar has marked the new role
    m_app.Step(20);
    m_app.Type("hausen");
    m_app.Strike(Key::Enter);
    m_app.Step();
    EXPECT_EQ(*project.Projektadresse->Ortsteil, "");
    EXPECT_EQ(*project.Sachbearbeiter->Ortsteil, "Holzhausen");
    m_app.Tap("Bauherr");
    m_app.Step(20);
    EXPECT_TRUE(m_app.Shows("Utting"));
    m_app.Strike(Key::Tab);
    ASSERT_TRUE(Ui::Selected());
    EXPECT_TRUE(Ui::Selected()->Above<ToggleBarController>()) << "Tab goes on from there";

    m_app.Resize(800, 1280);
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Utting"));
    m_app.Tap("Sachbearbeiter");
    m_app.Step(20);
    EXPECT_FALSE(m_app.Shows("Utting"));
    EXPECT_EQ(Ask(addresses), before);  // looking at addresses changes nothing
}

TEST_F(ProjektScreen, TakesOverWhatTheUserTicksOfAContact) {
    OpenProject();
    Tap("Bauherr");
    const Adresse& address = *DataManager::Current_Projekt->Bauherr;
    DataManager::Current_Projekt->Bauherr->Telefon = "1";
    DataManager::Current_Projekt->Bauherr->Email = "berger@example.org";
    const auto settings = Screen()->Below<ProjektdatenSettings>();
    for (const bool unticks : {true, false}) {
        const auto transfer = MakeChooser<ContactTransfer>("ContactTransfer");
        ShowChooser(*transfer, {"Kontakt übernehmen?", "Use this contact?"})
            ->OnOkButtonClicked.Add(settings.Raw(), [&] { settings->DataAccepted(*transfer); });
        Slide();
        m_app.Tap("ContactTransfer/Name");
        EXPECT_TRUE(transfer->GetSelectedValues().empty()) << "there is no contact yet";
        transfer->SetContact({.Name = "Berger", .Phone = "08806 555"});
        if (unticks) {
            m_app.Tap("ContactTransfer/Mail");  // stays unticked, as the contact has none
            m_app.Tap("ContactTransfer/Phone");
        }
        Tap("OK");
        EXPECT_EQ(*address.Nachname + ", " + *address.Telefon + ", " + *address.Email,
                  unticks ? "Berger, 1, berger@example.org" : "Berger, 08806 555, berger@example.org");
    }
    EXPECT_TRUE(m_app.Shows("08806 555"));
}

TEST_F(ProjektScreen, ARoleWithoutAddressIsNotShown) {
    OpenOnFullDisk("1");
    Tap("Bauherr");
    EXPECT_TRUE(m_app.Shows("Fehler"));
    Tap("OK");
    Write("Ort", "Utting");
    m_app.Strike(Key::Enter);
    m_app.Step();
    EXPECT_EQ(Ask(TOWNS), "0 Utting\n2 \n3 ");
    EXPECT_EQ(Scene::Get<ToggleBarController>()->SelectedIdentifier(), "Projektadresse");
}

TEST_F(ProjektScreen, NothingCanBeTypedUntilAnAddressCanBeStored) {
    OpenOnFullDisk("0, 1, 2, 3");
    EXPECT_TRUE(m_app.Shows("Fehler"));
    Tap("OK");
    Write("Ort", "Trier");
    EXPECT_FALSE(m_app.Shows("Trier"));
    DbManager::Connection().Execute("DROP TRIGGER full");
    Tap("Bauherr");
    Write("Ort", "Utting");
    m_app.Strike(Key::Enter);
    m_app.Step();
    EXPECT_EQ(Ask(TOWNS), "0 \n1 Utting\n2 \n3 ");
}

TEST_F(ProjektScreen, TheGridIsAskedForOnce) {
    OpenProject();
    const auto& size = DataManager::Current_Projekt->BauflaechenGroesse;
    m_app.Tap("Räume erfassen");
    m_app.Tap("Abbrechen");
    EXPECT_EQ(size, -1);
    m_app.Tap("Räume erfassen");
    m_app.Tap("OK");
    EXPECT_EQ(size, 2);
    const auto rooms = [&] { return Scene::Find("Raumerfassung") && !Scene::Find("ProjectCanvas"); };
    ASSERT_TRUE(m_app.StepUntil(rooms, 5));
    GUIController::Instance()->ShowProjectView(false);
    ASSERT_TRUE(m_app.StepUntil([] { return !Scene::Find("Raumerfassung"); }, 5));
    m_app.Tap("Räume erfassen");
    EXPECT_TRUE(m_app.StepUntil(rooms, 5));  // does not ask for the grid again
}

TEST_F(ProjektScreen, AGridThatCannotBeStoredIsReportedOverTheRooms) {
    OpenProject();
    DbManager::Connection().Execute(
        "CREATE TRIGGER full BEFORE UPDATE OF BauflaechenGroesse ON Projekt BEGIN SELECT "
        "RAISE(ABORT, 'database or disk is full'); END");
    m_app.Tap("Räume erfassen");
    m_app.Tap("OK");
    ASSERT_TRUE(m_app.StepUntil([] { return !Scene::Find("ProjectCanvas"); }, 5));
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("Nicht gespeichert"));
}

TEST_F(ProjektScreen, PhotosAreThereAgainWhenItIsOpenedAgain) {
    OpenProject();
    Picture picture(4, 3);
    DataManager::Current_Projekt->AddFoto(picture.EncodeJpeg(80));
    for (int time = 0; time < 2; ++time) {
        m_app.Tap("ErfassungZurueck/Button Layer");
        m_app.Step(1);
        m_app.Back();  // while the project's screen slides away
        ASSERT_TRUE(m_app.StepUntil([&] { return m_app.Shows("AddButton/Button Layer"); }, 3));
        m_app.Step(20);
        EXPECT_TRUE(DataManager::Projekte[0]->Fotos.empty());
        m_app.Tap("Altbau Hofmann");
        ASSERT_TRUE(m_app.StepUntil([&] { return m_app.Shows("Projektadresse"); }, 3));
        m_app.Step(20);
        EXPECT_EQ(DataManager::Current_Projekt->Fotos.size(), 1);
    }
    EXPECT_TRUE(m_app.Shows("Fotos (1)"));
    m_app.Resize(800, 1280);
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Fotos (1)"));
}

TEST_F(ProjektScreen, TheUsersOwnAddressIsEditedInTheSameWay) {
    Open();
    Scene::Get<NavigationController>()->PushViewController<AdressViewController>(false);
    m_app.Step();
    const auto mail = Screen()->Find<Button>("ButtonMail");
    EXPECT_FALSE(mail->Interactable);
    Write("EMail", "seidl@example.org");
    EXPECT_TRUE(mail->Interactable);
    Write("Nachname", "Seidl");
    m_app.Back();  // the first back only ends the editing
    m_app.Step();
    EXPECT_EQ(Ask("SELECT Nachname FROM Adresse WHERE AdressTyp = 4"), "Seidl");

    std::string opened;
    LinkInterceptor = [&](const std::string& link) { opened = link; };
    for (const auto& [field, typed, link] : {std::tuple("Homepage", "seidl.example", "http://seidl.example"),
                                             {"Telefon", "1", "tel:1"},
                                             {"Telefon2", "12", "tel:12"},
                                             {"Mobil", "123", "tel:123"}}) {
        Write(field, typed);
        m_app.Tap(std::string("Button") + field);
        EXPECT_EQ(opened, link);
    }
    LinkInterceptor = nullptr;

    ContactLinks::Open("nothing:opens this");
    m_app.Step();
    EXPECT_TRUE(m_app.Shows("Nicht geöffnet"));
}

TEST(ContactLinks, ContainTheTypedTextAsOneAddress) {
    std::string opened;
    LinkInterceptor = [&](const std::string& link) { opened = link; };
    const struct {
        void (*open)(const std::string&);
        const char *typed, *link;
    } CASES[] = {
        {ContactLinks::OpenMail, "berger@example.org", "mailto:berger@example.org"},
        {ContactLinks::OpenMail, "a@b.de?bcc=c@d.de&body=ü", "mailto:a@b.de%3Fbcc%3Dc@d.de%26body%3D%C3%BC"},
        {ContactLinks::OpenPhone, "+49 8806 555#1", "tel:+49%208806%20555%231"},
        {ContactLinks::OpenPhone, "", "tel:"},
        {ContactLinks::OpenPhone, "+49 (0)335 12", "tel:+49%20335%2012"},
        {ContactLinks::OpenPhone, "(+49)-(0)335 12", "tel:%28+49%29-335%2012"},
        {ContactLinks::OpenPhone, "0335 12 (0)", "tel:0335%2012%20%280%29"},
        {ContactLinks::OpenHomepage, "example.org", "http://example.org"},
        {ContactLinks::OpenHomepage, "http://example.org", "http://example.org"},
        {ContactLinks::OpenHomepage, " https://example.org/à\u00A0 ", "https://example.org/à"},
        {ContactLinks::OpenHomepage, "file:///etc", "http://file:///etc"},
    };
    for (const auto& [open, typed, link] : CASES) {
        open(typed);
        EXPECT_EQ(opened, link);
    }
    LinkInterceptor = nullptr;
}

}
