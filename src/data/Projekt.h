#pragma once

#include "data/Record.h"
#include "engine/resources/Sprite.h"
#include "engine/scene/Routine.h"

class Adresse;
class Media;
class ProjectNote;
class ProjektStatus;

// A project of the user with its addresses, notes and photos, but without its house. The functions log their failures.
class Projekt : public Record {
public:
    Projekt();
    ~Projekt() override { m_loading.Stop(); }
    // Loads all projects with their addresses and notes.
    static std::vector<std::shared_ptr<Projekt>> LoadAll();
    // Creates and stores a project with its addresses, or the example project during the guided tour. Null on failure.
    static std::shared_ptr<Projekt> Create();

    Column<std::string> Bezeichnung{*this, "Bezeichnung"};
    Column<std::string> Kennung{*this, "Kennung"};
    Column<HouseTypes> Haustyp{*this, "Haustyp"};  // ground plan in the energy check
    Column<enum AppVersion> AppVersion{*this, "AppVersion"};
    // Width of a grid cell of the plan in metres; -1: not chosen yet.
    Column<double> BauflaechenGroesse{*this, "BauflaechenGroesse", -1};

    Many<Adresse> Adressen{*this};
    Ref<Adresse> Projektadresse, Bauherr, Planer, Sachbearbeiter;  // the members of Adressen by role
    // Creates missing addresses and returns false on failure. Addresses can be missing if an older version was ended
    // between storing the project and storing its addresses.
    bool CompleteAddresses();

    Many<ProjectNote> Notizen{*this};
    Ref<ProjectNote> AddNotiz(std::string header, std::string body = "",
                              ProgrammKontext section = ProgrammKontext::Projekt);

    // Complete only while the project is open. LoadBilder fills the list at once, and decodes the thumbnails in the
    // background.
    Many<Media> Fotos{*this};
    void LoadBilder();
    void ReleaseBilder();
    Ref<Media> AddFoto(const std::string& file, ProgrammKontext section = ProgrammKontext::Projekt);

    // The preview picture. Whoever shows it awaits LoadProjectIcon before, which decodes it in the background, and
    // resets Bild afterwards to free the memory.
    static constexpr int ProjectIconWidth = 780, ProjectIconHeight = 520;
    std::shared_ptr<Sprite> Bild;
    Routine LoadProjectIcon();
    void SaveProjectIcon(const Picture& picture);  // does not mark the project as edited

    Many<ProjektStatus> Stati{*this};
    Ref<ProjektStatus> Status;  // null before LoadProjektStatus
    void LoadProjektStatus();

private:
    void TakeAddresses();
    void AddAddresses();
    void AddDemoNotes();
    Routine DecodePhotos();

    RoutineHandle m_loading;
    bool m_hasAllFotos = false;  // false: Fotos has at most those added since the project was closed
};
