#pragma once

#include "data/Record.h"
#include "engine/resources/Sprite.h"
#include "engine/scene/Routine.h"

class Adresse;
class Media;
class ProjectNote;
class ProjektStatus;

// A project of the user's list, with all that belongs to it but its house. What its functions fail to do is in the log.
class Projekt : public Record {
public:
    Projekt();
    ~Projekt() override { m_loading.Stop(); }
    // Those of the file, with their addresses and notes.
    static std::vector<std::shared_ptr<Projekt>> LoadAll();
    // A new one with its addresses, stored; that of the guided tutorial while this runs. None when it fails.
    static std::shared_ptr<Projekt> Create();

    Column<std::string> Bezeichnung{*this, "Bezeichnung"};
    Column<std::string> Kennung{*this, "Kennung"};
    Column<HouseTypes> Haustyp{*this, "Haustyp"};  // of the energy check
    Column<enum AppVersion> AppVersion{*this, "AppVersion"};
    // Width of a grid cell in metres; -1: not chosen.
    Column<double> BauflaechenGroesse{*this, "BauflaechenGroesse", -1};

    Many<Adresse> Adressen{*this};
    Ref<Adresse> Projektadresse, Bauherr, Planer, Sachbearbeiter;  // by their role
    // Makes those that are missing: older versions have stored them after the project, and may have been ended in
    // between. False when that fails.
    bool CompleteAddresses();

    Many<ProjectNote> Notizen{*this};
    Ref<ProjectNote> AddNotiz(std::string header, std::string body = "",
                              ProgrammKontext section = ProgrammKontext::Projekt);

    // Only while the project is open: LoadBilder lists them at once, and their pictures come as they are ready.
    Many<Media> Fotos{*this};
    void LoadBilder();
    void ReleaseBilder();
    Ref<Media> AddFoto(const std::string& file, ProgrammKontext section = ProgrammKontext::Projekt);

    // The preview picture. Who shows it loads it, and sets it to none afterwards.
    static constexpr int ProjectIconWidth = 780, ProjectIconHeight = 520;
    std::shared_ptr<Sprite> Bild;
    void LoadProjectIcon();
    void SaveProjectIcon(const Picture& picture);  // does not count as editing

    Many<ProjektStatus> Stati{*this};
    Ref<ProjektStatus> Status;  // from LoadProjektStatus on
    void LoadProjektStatus();

private:
    void TakeAddresses();
    void AddAddresses();
    void AddDemoNotes();
    Routine DecodePhotos();

    Started m_loading;
    bool m_hasAllFotos = false;  // a closed project has those at most that have come since
};
