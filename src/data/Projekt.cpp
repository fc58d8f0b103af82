#include "data/Projekt.h"

#include "base/I18n.h"
#include "core/ApplicationState.h"
#include "core/GlobalKivra.h"
#include "core/Logger.h"
#include "core/MainManager.h"
#include "data/DataManager.h"
#include "data/Transaction.h"

namespace {

constexpr int ICON_QUALITY = 70;

// By AdressTyp.
constexpr std::shared_ptr<Adresse> Projekt::*ADDRESSES[] = {&Projekt::Projektadresse, &Projekt::Bauherr,
                                                            &Projekt::Planer, &Projekt::Sachbearbeiter};

}

std::shared_ptr<Projekt> Projekt::Create() {
    auto project = std::make_shared<Projekt>();
    const bool stored = Logger::Try("Projekt", [&] {
        Transaction transaction;
        const std::string number = std::to_string(DataManager::Projekte.size() + 1);
        project->Bezeichnung = I18n_String("Projekt " + number, "Project " + number).Text();
        project->Kennung = "";
        project->Haustyp = HouseTypes::U_House;
        project->AppVersion = ApplicationState::AppVersion;
        project->BauflaechenGroesse = -1;
        if (MainManager::TutorialActive) {
            project->Bezeichnung = "Testprojekt XY";
            project->Kennung = "Kennung 4711 ";
        }
        project->Insert();
        for (int role = 0; role < int(std::size(ADDRESSES)); ++role)
            (*project).*ADDRESSES[role] = Adresse::Create(project->UUID, AdressTyp(role));
        if (MainManager::TutorialActive) project->AddDemoNotes();
        transaction.Commit();
    });
    return stored ? project : nullptr;
}

void Projekt::AddDemoNotes() {
    AddNotiz("WICHTIG!", "Bitte ein Foto vom Haus vor Ort erstellen (Auch eine Nahaufname vom Putz für die Texturen).");
    AddNotiz("Parkmöglichkeit!", "Hinterm Haus stehen kostenlose Parkplätze zur Verfügung!");
    AddNotiz("Anlagentechnik!",
             "1. Bitte den Zählerstand und die Nummer notieren.\n"
             "2. Foto der Feuerstätte machen\n"
             "3. Wie ist die Warmwasser-Situation?\n"
             "4. Offene Fragen bitte als Notiz anlegen, ein Kollege beantwortet sie im Anschluss.\n"
             "5. Wie ist die Anbausituation");
}

void Projekt::Load(const DataRow& row) {
    Record::Load(row);
    for (const auto& address : All<Adresse>("Projekt_UUID", UUID))
        if (const auto role = std::size_t(*address->AdressTyp); role < std::size(ADDRESSES))
            this->*ADDRESSES[role] = address;
    // Older versions have stored them after the project, and may have been ended in between.
    for (int role = 0; role < int(std::size(ADDRESSES)); ++role)
        if (auto& address = this->*ADDRESSES[role]; !address)
            Logger::Try("Adresse", [&] { address = Adresse::Create(UUID, AdressTyp(role)); });
    Notizen = All<ProjectNote>("Projekt_UUID", UUID);
}

std::shared_ptr<ProjectNote> Projekt::AddNotiz(std::string header, std::string body, ProgrammKontext section) {
    auto note = std::make_shared<ProjectNote>();
    note->Projekt_UUID = UUID;
    note->OwnerType = section;
    note->Header = std::move(header);
    note->Body = std::move(body);
    if (!Logger::Try("Notiz", [&] { note->Insert(); })) return nullptr;
    Notizen.push_back(note);
    return note;
}

std::shared_ptr<Media> Projekt::AddFoto(std::string file, ProgrammKontext section) {
    Picture picture;
    if (!picture.Decode(file, 2 * Media::PhotoWidth)) return nullptr;
    auto photo = std::make_shared<Media>();
    photo->Owner_UUID = UUID;
    photo->OwnerType = section;
    photo->MimeType = MimeType::Image;
    photo->Content = Blob{std::move(file)};
    photo->Image = std::make_shared<Texture>(std::move(picture), Texture::Keep::No);
    if (!Logger::Try("Media", [&] { photo->Insert(); })) return nullptr;
    Fotos.push_back(photo);
    return photo;
}

Started Projekt::LoadBilder() {
    m_loading.Stop();
    std::vector<Guid> photos;
    Logger::Try("LoadBilder", [&] {
        const auto rows =
            DbManager::Connection().Execute("SELECT UUID FROM Media WHERE Owner_UUID = ? AND MimeType = ? ORDER BY ID",
                                            {ToDb(UUID), ToDb(MimeType::Image)});
        for (const DataRow& row : rows) photos.push_back(FromDb<Guid>(row["UUID"]));
    });
    return m_loading = GlobalKivra::Instance()->Start(DecodePhotos(std::move(photos)));
}

Routine Projekt::DecodePhotos(std::vector<Guid> photos) {
    for (const Guid& id : photos) {
        if (std::ranges::find(Fotos, id, &Media::UUID) != Fotos.end()) continue;
        Logger::Try("LoadBilder", [&] {
            const auto photo = First<Media>("UUID", id);
            if (photo && photo->LoadImage()) Fotos.push_back(photo);
        });
        co_await EndOfFrame{};
    }
}

void Projekt::ReleaseBilder() {
    m_loading.Stop();
    Fotos.clear();
}

void Projekt::LoadProjektStatus() {
    Logger::Try("LoadProjektStatus", [&] { Status = ProjektStatus::Of(UUID); });
}

void Projekt::LoadProjectIcon() {
    Logger::Try("LoadProjectIcon", [&] {
        const auto rows =
            DbManager::Connection().Execute("SELECT ProjektBild FROM Projekt WHERE UUID = ?", {ToDb(UUID)});
        Picture picture;
        const bool readable = !rows.empty() && picture.Decode(FromDb<Blob>(rows[0]["ProjektBild"]).Bytes);
        Bild = readable ? std::make_shared<Sprite>(std::make_shared<Texture>(std::move(picture), Texture::Keep::No))
                        : nullptr;
    });
}

void Projekt::SaveProjectIcon(const Picture& picture) {
    Logger::Try("SaveProjectIcon", [&] {
        DbManager::UpdateObject("Projekt", UUID, {{"ProjektBild", ToDb(Blob{picture.EncodeJpeg(ICON_QUALITY)})}});
    });
}
