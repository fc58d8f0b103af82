#include "data/Projekt.h"

#include <deque>
#include <thread>

#include "base/DefaultName.h"
#include "core/GlobalKivra.h"
#include "core/Logger.h"
#include "core/MainManager.h"
#include "data/Adresse.h"
#include "data/DataManager.h"
#include "data/Media.h"
#include "data/ProjectNote.h"
#include "data/ProjektStatus.h"
#include "data/Transaction.h"

namespace {

constexpr int ICON_QUALITY = 70;
constexpr int SMALL = 384;  // longer side of a thumbnail in pixels

// The member for each role, in the order of AdressTyp.
constexpr Ref<Adresse> Projekt::*ADDRESSES[] = {&Projekt::Projektadresse, &Projekt::Bauherr, &Projekt::Planer,
                                                &Projekt::Sachbearbeiter};

}

Projekt::Projekt() : Record("Projekt") {}

std::shared_ptr<Projekt> Projekt::Create() {
    auto project = std::make_shared<Projekt>();
    const bool stored = DbManager::Try("Projekt", [&] {
        Transaction transaction;
        project->Bezeichnung = DefaultName({"Projekt", "Project"}, DataManager::Projekte.size() + 1);
        project->Kennung = "";
        project->Haustyp = HouseTypes::U_House;
        project->AppVersion = ::AppVersion::BrimovaApp;
        project->BauflaechenGroesse = -1;
        if (MainManager::TutorialActive) {
            project->Bezeichnung = I18n_String("Testprojekt XY", "Example project").Text();
            project->Kennung = I18n_String("Kennung 4711 ", "4711").Text();
        }
        project->Insert();
        project->AddAddresses();
        if (MainManager::TutorialActive) project->AddDemoNotes();
        transaction.Commit();
    });
    return stored ? project : nullptr;
}

void Projekt::AddDemoNotes() {
    const std::pair<I18n_String, I18n_String> notes[] = {
        {{"WICHTIG!", "IMPORTANT!"},
         {"Bitte ein Foto vom Haus vor Ort erstellen (auch eine Nahaufnahme vom Putz für die Texturen).",
          "Please take a photo of the house on site (and a close-up of the plaster for the textures)."}},
        {{"Parkmöglichkeit!", "Parking"},
         {"Hinterm Haus stehen kostenlose Parkplätze zur Verfügung!", "Free parking is available behind the house."}},
        {{"Anlagentechnik!", "Heating system"},
         {"1. Bitte den Zählerstand und die Nummer notieren.\n"
          "2. Foto der Feuerstätte machen\n"
          "3. Wie ist die Warmwasser-Situation?\n"
          "4. Offene Fragen bitte als Notiz anlegen, ein Kollege beantwortet sie im Anschluss.\n"
          "5. Wie ist die Anbausituation?",
          "1. Please note the meter reading and its number.\n"
          "2. Take a photo of the boiler\n"
          "3. How is the water heated?\n"
          "4. Write open questions as notes, a colleague will answer them afterwards.\n"
          "5. Which houses adjoin this one?"}},
    };
    for (const auto& [header, body] : notes) AddNotiz(header.Text(), body.Text());
}

std::vector<std::shared_ptr<Projekt>> Projekt::LoadAll() {
    const Lock::Holder reading = MainManager::InitPhase.Hold();
    const std::vector<std::shared_ptr<Projekt>> projects = All<Projekt>();
    All<Adresse>();  // loading adds them to the lists of their projects
    All<ProjectNote>();
    for (const auto& project : projects) project->TakeAddresses();
    for (const auto& project : projects)
        if (!project->CompleteAddresses()) break;  // the next project would fail too
    return projects;
}

void Projekt::TakeAddresses() {
    for (Adresse& address : Adressen)
        if (const auto role = std::size_t(*address.AdressTyp); role < std::size(ADDRESSES))
            this->*ADDRESSES[role] = &address;
}

bool Projekt::CompleteAddresses() {
    if (std::ranges::all_of(ADDRESSES, [this](auto role) { return bool(this->*role); })) return true;
    return DbManager::Try("Adresse", [this] {
        Transaction transaction;
        AddAddresses();
        transaction.Commit();
    });
}

void Projekt::AddAddresses() {
    for (int role = 0; role < int(std::size(ADDRESSES)); ++role)
        if (auto& address = this->*ADDRESSES[role]; !address) address = Adresse::Create(this, AdressTyp(role)).get();
}

Ref<ProjectNote> Projekt::AddNotiz(std::string header, std::string body, ProgrammKontext section) {
    auto note = std::make_shared<ProjectNote>();
    note->Owner = this;
    note->OwnerType = section;
    note->Header = std::move(header);
    if (!body.empty()) note->Body = std::move(body);
    if (!DbManager::Try("Notiz", [&] { note->Insert(); })) return nullptr;
    return note.get();
}

Ref<Media> Projekt::AddFoto(const std::string& file, ProgrammKontext section) {
    const std::string jpeg = Picture::AsJpeg(file);
    Picture small;
    if (!small.Decode(jpeg, SMALL)) return nullptr;
    auto photo = std::make_shared<Media>();
    photo->Owner = this;
    photo->OwnerType = section;
    photo->MimeType = MimeType::Image;
    const bool stored = DbManager::Try("Media", [&] {
        Transaction transaction;
        photo->Insert();
        photo->SetContent(jpeg);
        transaction.Commit();
    });
    if (!stored) return nullptr;
    photo->SetImage(std::move(small));
    return photo.get();
}

void Projekt::LoadBilder() {
    if (!m_hasAllFotos)
        m_hasAllFotos = Logger::Try("LoadBilder", [&] {
            Fotos.Unload();
            All<Media>({{"Owner_UUID", ToDb(UUID)}, {"MimeType", ToDb(MimeType::Image)}});
        });
    if (!m_loading.Running()) m_loading = GlobalKivra::Instance()->Start(DecodePhotos());
}

// Decodes up to four photos at once, and leaves one processor free.
Routine Projekt::DecodePhotos() {
    const std::size_t most = std::clamp(int(std::thread::hardware_concurrency()) - 1, 1, 4);
    std::deque<std::pair<Ref<Media>, BackgroundTask<Picture>>> running;
    const auto takeFirst = [&] {
        auto& [photo, picture] = running.front();
        if (photo) photo->SetImage(picture.Take());
        running.pop_front();
    };
    for (Media& photo : Fotos) {
        if (photo.Image) continue;
        running.emplace_back(&photo, photo.Decode(SMALL));
        if (running.size() < most) continue;
        co_await Until{[&] { return running.front().second.Done(); }};
        takeFirst();
    }
    while (!running.empty()) {
        co_await Until{[&] { return running.front().second.Done(); }};
        takeFirst();
    }
}

void Projekt::ReleaseBilder() {
    m_loading.Stop();
    Fotos.Unload();
    m_hasAllFotos = false;
}

void Projekt::LoadProjektStatus() {
    Logger::Try("LoadProjektStatus", [&] {
        Stati.Unload();
        auto status = First<ProjektStatus>("Projekt_UUID", ToDb(UUID));
        if (!status) {
            status = std::make_shared<ProjektStatus>();
            status->Owner = this;
            status->Insert();
        }
        Status = status.get();
    });
}

Routine Projekt::LoadProjectIcon() {
    std::optional<std::string> jpeg;
    Logger::Try("LoadProjectIcon", [&] {
        const DataTable rows = DbManager::SelectTable("Projekt", {{"ID", RowNumber()}}, "ID", "ProjektBild");
        if (!rows.empty()) jpeg = FromDb<Blob>(rows[0]["ProjektBild"]).Bytes;
    });
    if (!jpeg) co_return;  // not readable now: Bild stays
    BackgroundTask<Picture> decoding = Media::Decode(std::move(*jpeg));
    co_await Until{[&] { return decoding.Done(); }};
    Picture picture = decoding.Take();
    Bild = picture.Empty() ? nullptr
                           : std::make_shared<Sprite>(std::make_shared<Texture>(std::move(picture), Texture::Keep::No));
}

void Projekt::SaveProjectIcon(const Picture& picture) {
    Logger::Try("SaveProjectIcon", [&] {
        if (DbManager::IsReadOnly()) return;  // the house cannot have changed
        const DbValue jpeg = picture.Empty() ? DbValue() : ToDb(Blob{picture.EncodeJpeg(ICON_QUALITY)});
        DbManager::UpdateObject("Projekt", RowNumber(), {{"ProjektBild", jpeg}});
    });
}
