#pragma once

#include "data/Adresse.h"
#include "data/Media.h"
#include "data/ProjectNote.h"
#include "data/ProjektStatus.h"
#include "engine/resources/Sprite.h"
#include "engine/scene/Routine.h"

// A project of the user's list, with all that belongs to it but its house. What its functions fail to do is in the log.
class Projekt : public Record {
public:
    Projekt() : Record("Projekt") {}
    ~Projekt() override { m_loading.Stop(); }
    // A new one with its addresses, stored; that of the guided tutorial while this runs. None when it fails.
    static std::shared_ptr<Projekt> Create();

    Column<std::string> Bezeichnung{*this, "Bezeichnung"};
    Column<std::string> Kennung{*this, "Kennung"};
    Column<HouseTypes> Haustyp{*this, "Haustyp"};  // of the energy check
    Column<enum AppVersion> AppVersion{*this, "AppVersion"};
    // Width of a grid cell in metres; -1: not chosen.
    Column<double> BauflaechenGroesse{*this, "BauflaechenGroesse", -1};

    std::shared_ptr<Adresse> Projektadresse, Bauherr, Planer, Sachbearbeiter;

    std::vector<std::shared_ptr<ProjectNote>> Notizen;
    std::shared_ptr<ProjectNote> AddNotiz(std::string header, std::string body = "",
                                          ProgrammKontext section = ProgrammKontext::Projekt);
    bool DeleteNotiz(std::shared_ptr<ProjectNote> note) { return DeleteFrom(Notizen, std::move(note)); }

    // Only while the project is open: LoadBilder decodes one a frame, and can be waited for.
    std::vector<std::shared_ptr<Media>> Fotos;
    Started LoadBilder();
    void ReleaseBilder();
    std::shared_ptr<Media> AddFoto(std::string file, ProgrammKontext section = ProgrammKontext::Projekt);
    bool DeleteMedia(std::shared_ptr<Media> photo) { return DeleteFrom(Fotos, std::move(photo)); }

    // The preview picture. Who shows it loads it, and sets it to none afterwards.
    static constexpr int ProjectIconWidth = 780, ProjectIconHeight = 520;
    std::shared_ptr<Sprite> Bild;
    void LoadProjectIcon();
    void SaveProjectIcon(const Picture& picture);  // does not count as editing

    std::shared_ptr<ProjektStatus> Status;  // from LoadProjektStatus on
    void LoadProjektStatus();

    void Load(const DataRow& row) override;

private:
    void AddDemoNotes();
    Routine DecodePhotos(std::vector<Guid> photos);

    Started m_loading;
};
