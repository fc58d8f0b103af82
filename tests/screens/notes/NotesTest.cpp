#include "engine/ui/ScrollView.h"
#include "screens/ProjectScreensApp.h"
#include "screens/notes/NotizEditViewController.h"
#include "screens/notes/NotizenLeseViewController.h"
#include "support/WriteProtected.h"
#include "ui/popups/PopUpManager.h"

namespace {

class NoteScreens : public ProjectScreensApp {
protected:
    NoteScreens() {
        Open({"Haus"});
        Tap("Haus");
    }
};

TEST_F(NoteScreens, NotesAreWrittenReadAndDeleted) {
    m_app.Tap("Neue Notiz");
    m_app.Tap("Neue Notiz");  // a second tap while the editor slides in
    Slide();
    m_app.Type("Pumpe");
    Tap("InputHeader");
    m_app.Strike(Key::End);
    m_app.Type(" Keller");
    Tap("InputBody");
    EXPECT_TRUE(m_app.Shows("txtTitle"));
    EXPECT_EQ(Screen()->Title, "Notiz 1 Keller");
    m_app.Strike(Key::End);
    m_app.Type(" tauschen");
    m_app.Tap("btnBack");  // must store what was typed last
    Slide();
    EXPECT_EQ(Ask("SELECT Header, Body FROM Notiz"), "Notiz 1 Keller Pumpe tauschen");

    Tap("Notiz 1 Keller");  // the project lists its notes
    EXPECT_TRUE(m_app.Shows("Pumpe tauschen"));
    Back();
    Tap("NotizButton");
    EXPECT_TRUE(m_app.Shows("1 Notiz"));
    EXPECT_TRUE(m_app.Shows("Pumpe tauschen"));
    for (const char* button : {"AddButton", "InputHeader"}) Tap(button);
    m_app.Type("Heizung");  // replaces the default name
    m_app.Step(30);
    EXPECT_EQ(Ask("SELECT Header FROM Notiz WHERE ID = 2"), "Heizung");
    m_app.Strike(Key::Enter);
    m_app.Type("Ventil");
    m_app.Step();
    SceneFrame::Focus(false);  // without the focus, the system may end the app
    EXPECT_EQ(Ask("SELECT Body FROM Notiz WHERE ID = 2"), "Ventil");
    for (int line = 0; line < 50; ++line) m_app.Strike(Key::Enter);
    m_app.Step(2);
    EXPECT_NEAR(Screen()->Find<ScrollView>("BodyPanel")->Position().y, 0, 0.01);  // has scrolled down with the cursor
    m_app.Tap("btnBack");
    Slide();
    EXPECT_TRUE(m_app.Shows("2 Notizen"));
    Tap("Lesen");
    EXPECT_TRUE(m_app.Shows("Notiz/Text"));
    Screen()->ParentNavigationController->PushViewController<NotizenLeseViewController>(false,
                                                                                        *DataManager::Current_Projekt);
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Pumpe tauschen"));
    NotizEditViewController::Open(*Screen()->ParentNavigationController, DataManager::Current_Projekt->Notizen.front());
    Slide();
    Tap("InputBody");
    m_app.Strike(Key::End);
    m_app.Type(" lassen");
    Back();
    Back();
    EXPECT_TRUE(m_app.Shows("Pumpe tauschen lassen"));
    Back();
    Tap("Liste");
    Tap("Heizung");
    EXPECT_EQ(Screen()->LeftCaption.de, "Notizen");
    Tap("btnRight");
    Tap("Ja");
    EXPECT_TRUE(m_app.Shows("1 Notiz"));
    EXPECT_FALSE(m_app.Shows("Heizung"));

    Tap("Edit");
    Tap("Notiz 1 Keller");  // selects the note, and does not open it
    Tap("Delete");
    EXPECT_TRUE(m_app.Shows("Wollen Sie die Notiz \"Notiz 1 Keller\" wirklich löschen?"));
    Tap("Ja");
    EXPECT_TRUE(m_app.Shows("0 Notizen"));
    EXPECT_EQ(Ask("SELECT count(*) FROM Notiz"), "0");
    Back();
    EXPECT_EQ(Screen()->Name(), "NotizenView");
    Back();
    EXPECT_EQ(Screen()->Name(), "ProjektView");
}

TEST_F(NoteScreens, InAWriteProtectedFileTheUserIsToldOnce) {
    DataManager::Current_Projekt->AddNotiz("Pumpe", "tauschen");
    {
        const WriteProtected file;
        ASSERT_TRUE(DbManager::InitDBConnection());
    }
    Tap("Neue Notiz");
    EXPECT_TRUE(m_app.Shows("Fehler"));
    Tap("OK");
    Tap("NotizButton");
    Tap("Pumpe");
    Tap("InputBody");
    m_app.Type("!");
    m_app.Step(70);
    EXPECT_TRUE(m_app.Shows("Nicht gespeichert"));
    Tap("OK");
    EXPECT_FALSE(PopUpManager::ActivePopUp());
    EXPECT_TRUE(m_app.Shows("tauschen"));
    Tap("InputHeader");
    m_app.Type("!");
    m_app.Strike(Key::Enter);
    m_app.Step(2);
    EXPECT_TRUE(m_app.Shows("Nicht gespeichert")) << "the key that brings it does not close it";
    Tap("OK");
    Tap("btnRight");
    Tap("Ja");
    EXPECT_TRUE(
        m_app.Shows("1 Notiz konnte nicht gelöscht werden. Die Datei mit den Projektdaten ist "
                    "schreibgeschützt. Heben Sie den Schutz auf und starten Sie die App neu."));
}
}
