#include "data/Projekt.h"

#include "TestProjects.h"
#include "base/I18n.h"
#include "core/GlobalKivra.h"
#include "core/MainManager.h"
#include "data/Adresse.h"
#include "data/DeleteProjekt.h"
#include "data/Media.h"
#include "data/ProjectNote.h"
#include "data/Transaction.h"

namespace {

class ProjektTest : public TestProjects {
protected:
    static std::shared_ptr<Projekt> Add() {
        DataManager::Projekte.push_back(Projekt::Create());
        return DataManager::Projekte.back();
    }
    static std::shared_ptr<Projekt> Reload(const std::shared_ptr<Projekt>& project) {
        const auto all = Projekt::LoadAll();
        return *std::ranges::find_if(all, [&](const auto& read) { return read->UUID == project->UUID; });
    }
    static std::string Jpeg(int width, int height) { return Picture(width, height, Colour()).EncodeJpeg(70); }

    // The numbers of rows in all tables with a UUID column.
    static std::string Rows() {
        std::string text;
        for (const DataRow& table :
             DbManager::Connection().Execute("SELECT name FROM sqlite_master WHERE sql LIKE 'CREATE TABLE%UUID%'"))
            text += Ask("SELECT count(*) FROM " + TextOf(table["name"])) + " ";
        return text;
    }
};

}

TEST_F(ProjektTest, ANewProjectIsStoredWithItsAddresses) {
    const auto first = Add();
    EXPECT_EQ(Ask("SELECT Bezeichnung, Kennung, Haustyp, AppVersion, BauflaechenGroesse FROM Projekt"),
              "Projekt 1  3 1 -1");
    EXPECT_EQ(Ask("SELECT AdressTyp FROM Adresse WHERE Projekt_UUID = '" + first->UUID->ToString() + "' ORDER BY ID"),
              "0\n1\n2\n3");
    I18n_String::Language = 1;
    EXPECT_EQ(Add()->Bezeichnung, "Project 2");
    I18n_String::Language = 0;

    first->Planer->Plz = "01067";
    first->AddNotiz("Keller", "feucht", ProgrammKontext::KorpusKeller);
    const auto read = Reload(first);
    EXPECT_EQ(read->Planer->Plz, "01067");
    EXPECT_EQ(read->Bauherr->AdressTyp, AdressTyp::Bauherr);
    ASSERT_EQ(read->Notizen.size(), 1u);
    EXPECT_EQ(read->Notizen[0].Body, "feucht");
    EXPECT_EQ(read->Notizen[0].OwnerType, ProgrammKontext::KorpusKeller);
    EXPECT_TRUE(read->Notizen[0].TryDelete());
    EXPECT_TRUE(Reload(first)->Notizen.empty());

    read->Bauherr->Delete();
    Reload(first)->Bauherr->Telefon = "073155501";
    EXPECT_EQ(Reload(first)->Bauherr->Telefon, "073155501");
}

TEST_F(ProjektTest, TheExampleProjectHasNotes) {
    MainManager::TutorialActive = true;
    const auto project = Projekt::Create();
    MainManager::TutorialActive = false;
    EXPECT_EQ(Ask("SELECT Bezeichnung FROM Projekt"), "Testprojekt XY");
    EXPECT_EQ(Ask("SELECT Header FROM Notiz WHERE Projekt_UUID = '" + project->UUID->ToString() + "' ORDER BY ID"),
              "WICHTIG!\nParkmöglichkeit!\nAnlagentechnik!");
}

TEST_F(ProjektTest, AProjectIsStoredCompletelyOrNotAtAll) {
    DbManager::Connection().Execute("ALTER TABLE Adresse RENAME COLUMN Ort TO Stadt");
    EXPECT_EQ(Projekt::Create(), nullptr);
    EXPECT_EQ(Ask("SELECT count(*) FROM Projekt"), "0");
    EXPECT_NE(Log().find("Fehler in Projekt: "), std::string::npos);
}

TEST_F(ProjektTest, PhotosAreThereWhileTheProjectIsOpen) {
    const auto project = Add();
    for (int width : {400, 300, 200}) EXPECT_TRUE(project->AddFoto(Jpeg(width, 150), ProgrammKontext::Dach));
    for (const char* file : {"", "no picture"}) EXPECT_FALSE(project->AddFoto(file));
    // Without a MimeType, a row of Media is no photo.
    DbManager::InsertObject("Media", {{"UUID", ToDb(Guid::New())}, {"Owner_UUID", ToDb(project->UUID)}});
    EXPECT_EQ(project->Fotos.size(), 3u);
    project->ReleaseBilder();
    EXPECT_TRUE(project->Fotos.empty());

    const auto widths = [&] {
        std::string text;
        for (Media& photo : project->Fotos) text += photo.Image ? std::to_string(photo.Size.x) + " " : "- ";
        return text;
    };
    project->LoadBilder();
    EXPECT_EQ(widths(), "- - - ");  // listed at once, decoded in later frames
    project->ReleaseBilder();       // the user leaves the project before the photos are decoded
    m_app.Step(3);
    EXPECT_EQ(widths(), "");
    project->LoadBilder();
    project->LoadBilder();
    EXPECT_TRUE(m_app.StepUntil([&] { return widths() == "400 300 200 "; }, 10));

    Picture scaled;
    EXPECT_TRUE(scaled.Decode(project->Fotos[0].GetScaledImage()));
    EXPECT_EQ(scaled.Size(), glm::ivec2(256, 96));
    EXPECT_TRUE(project->Fotos[1].TryDelete());
    EXPECT_EQ(widths(), "400 200 ");
    EXPECT_EQ(Ask("SELECT count(*) FROM Media WHERE MimeType = '1'"), "2");

    project->ReleaseBilder();
    EXPECT_TRUE(project->AddFoto(Jpeg(100, 150)));  // the user has left the project while the new photo's file was read
    project->LoadBilder();
    EXPECT_TRUE(m_app.StepUntil([&] { return widths() == "400 200 100 "; }, 10));

    for (const int width : {90, 80, 70, 60}) project->AddFoto(Jpeg(width, 150));  // more than are decoded at once
    project->ReleaseBilder();
    project->LoadBilder();
    EXPECT_TRUE(m_app.StepUntil([&] { return widths() == "400 200 100 90 80 70 60 "; }, 10)) << widths();
}

TEST_F(ProjektTest, ThePreviewDoesNotCountAsEditing) {
    const auto project = DataManager::Current_Projekt = Add();
    DbManager::Connection().Execute("UPDATE Projekt SET StampEdit = 'old'");
    const auto load = [&] {
        const RoutineHandle loading = GlobalKivra::Instance()->Start(project->LoadProjectIcon());
        EXPECT_TRUE(m_app.StepUntil([&] { return !loading.Running(); }, 10));
    };
    load();
    EXPECT_FALSE(project->Bild);
    project->SaveProjectIcon(Picture(Projekt::ProjectIconWidth, Projekt::ProjectIconHeight, Colour()));
    load();
    ASSERT_TRUE(project->Bild);
    EXPECT_EQ(project->Bild->Whole->Size(), glm::ivec2(780, 520));
    EXPECT_EQ(Ask("SELECT StampEdit FROM Projekt"), "old");
}

TEST_F(ProjektTest, AProjectIsDeletedCompletelyOrNotAtAll) {
    const auto kept = Add();
    kept->AddNotiz("Notiz");
    const std::string before = Rows();
    const auto deleted = Add();
    deleted->AddNotiz("Notiz");
    EXPECT_TRUE(deleted->AddFoto(Jpeg(20, 20)));
    const std::string full = Rows();

    DbManager::Connection().Execute(
        "CREATE TEMP TRIGGER Refuse BEFORE DELETE ON Projekt BEGIN SELECT RAISE(ABORT, 'refused'); END");
    EXPECT_FALSE(DeleteProjekt(deleted));
    EXPECT_EQ(Rows(), full);
    EXPECT_EQ(DataManager::Projekte.size(), 2u);
    EXPECT_EQ(Told, "Delete failed. ");
    DbManager::Connection().Execute("DROP TRIGGER Refuse");
    {
        Transaction another;
        EXPECT_FALSE(DeleteProjekt(deleted));
        another.Commit();
    }
    EXPECT_EQ(Rows(), full);

    EXPECT_TRUE(DeleteProjekt(deleted));
    EXPECT_EQ(Rows(), before);
    EXPECT_EQ(DataManager::Projekte, std::vector{kept});
    EXPECT_EQ(Told, "Delete failed. ");
}
