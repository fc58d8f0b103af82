#include "screens/project/ProjektdatenSettings.h"

#include "core/Messages.h"
#include "data/Transaction.h"
#include "engine/device/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Ui.h"
#include "screens/notes/NotizPanel.h"
#include "screens/photos/FotoGrid.h"
#include "screens/project/Adressdaten.h"
#include "screens/project/MediaController.h"
#include "ui/Field.h"
#include "ui/I18nText.h"
#include "ui/VisibleCanvas.h"
#include "ui/screens/ToggleBarController.h"

REGISTER_COMPONENT(ProjektdatenSettings)

namespace {

struct Role {
    const char* Identifier;  // names the segment in the role bar
    const char* English;
    Ref<Adresse> Projekt::*Address;
};
constexpr Role ROLES[] = {
    {"Projektadresse", "Project address", &Projekt::Projektadresse},
    {"Bauherr", "Client", &Projekt::Bauherr},
    {"Planer", "Engineer", &Projekt::Planer},
    {"Sachbearbeiter", "Assessor", &Projekt::Sachbearbeiter},
};

// Paths of the parts that exist in both layouts, portrait and landscape.
constexpr struct {
    const char *RoleBar, *Title, *Address;
} PLACES[] = {
    {"Portrait/TopPanel/PanelLayer/AdressTypBar", "Portrait/Content/GroupPanel1/PanelLayer/Title",
     "Portrait/Content/GroupPanel1/PanelLayer/Adressdaten"},
    {"Landscape/LeftPanel/LayoutPanel/GroupPanel2/PanelLayer/AdressTypBar",
     "Landscape/LeftPanel/LayoutPanel/GroupPanel2/PanelLayer/Title",
     "Landscape/LeftPanel/LayoutPanel/GroupPanel2/PanelLayer/Adressdaten"},
};

}

void ProjektdatenSettings::OnCreate() { FotosTaken.Add(this, &ProjektdatenSettings::ShowCounts); }

void ProjektdatenSettings::Edit(Projekt& project) {
    m_project = project;
    Below<NotizPanel>()->Show(project);
    const Ref<FotoGrid> fotos = Below<FotoGrid>();
    fotos->Project = project;
    fotos->Refresh();
    for (const Ref<MediaController>& opener : AllBelow<MediaController>()) opener->Project = project;
    GetOrAdd<Records>()->Show(project);
    for (const auto& place : PLACES) {
        Find<ToggleBarController>(place.RoleBar)
            ->ActiveToggleChanged.Add(this, &ProjektdatenSettings::AdressTypChanged);
        Find(place.Title)
            ->Find<Localization>("ButtonLocation")
            ->OnAddressAccepted.Add(this, &ProjektdatenSettings::TransferAddress);
    }
    AdressTypChanged(m_role);
    ShowCounts();
}

void ProjektdatenSettings::ShowCounts() {
    if (!m_project) return;
    const auto tell = [&](const char* portrait, const char* landscape, const I18n_String& what, std::size_t count) {
        const std::string number = " (" + std::to_string(count) + ")";
        for (const char* title : {portrait, landscape})
            Find<I18nText>(title)->i18n_text = {what.de + number, what.en + number};
    };
    tell("ButtonNotizen/Title", "NotizPanel/PanelLayer/Title/Caption", {"Notizen", "Notes"}, m_project->Notizen.size());
    tell("ButtonFotos/Title", "FotoPanel/PanelLayer/Title/Caption", {"Fotos", "Photos"}, m_project->Fotos.size());
}

void ProjektdatenSettings::ChangeLayout() {
    constexpr vec2 LEAST(800, 500);  // canvas size that the landscape layout needs
    const vec2 canvas = VisibleCanvas::Size();
    m_IsLandscape = Screen::Landscape() && canvas.x >= LEAST.x && canvas.y >= LEAST.y;
    const Ref<Object> selected = Ui::Selected();
    const Ref<InputField> field = selected ? selected->Get<InputField>() : nullptr;
    const bool wasEditing = field && field->Editing();
    Find("Portrait")->Active = !m_IsLandscape;
    Find("Landscape")->Active = m_IsLandscape;
    // An entry in progress continues in the same field of the other layout.
    if (!wasEditing || field->Editing()) return;
    for (const Ref<Field>& other : AllBelow<Field>(Shown::Only))
        if (other->ValueName == field->Get<Field>()->ValueName) other->Get<InputField>()->GoOnFrom(*field);
}

void ProjektdatenSettings::AdressTypChanged(const std::string& identifier) {
    const Role* const role = std::ranges::find(ROLES, identifier, &Role::Identifier);
    if (role == std::end(ROLES)) return;
    const Ref<Adresse>& address = (*m_project).*role->Address;
    if (!address && !m_project->CompleteAddresses()) {
        for (const auto& place : PLACES) Find<ToggleBarController>(place.RoleBar)->SetIdentifier(m_role, false);
        return Tell(
            {std::string("Für \"") + role->Identifier + "\" konnte keine Adresse angelegt werden. " +
                 DbManager::Failure.de,
             std::string("No address could be created for \"") + role->English + "\". " + DbManager::Failure.en},
            {"Fehler", "Error"});
    }
    m_role = identifier;
    m_adresse = address;
    for (const auto& place : PLACES) Find<Adressdaten>(place.Address)->Edit(*m_adresse);

    const Colour color = Adresse::GetAdresstypColor(identifier);
    for (const auto& place : PLACES) {
        const Ref<Object> title = Find(place.Title);
        title->Find<Button>("ButtonLocation")->Interactable = true;
        const Ref<I18nText> text = title->Find<I18nText>("TextRolle");
        text->i18n_text = {role->Identifier, role->English};
        text->Color = color;
        title->Find<Graphic>("ButtonLocation/Image")->Color = color;
        const Ref<ToggleBarController> bar = Find<ToggleBarController>(place.RoleBar);
        if (bar->SelectedIdentifier() != identifier) bar->SetIdentifier(identifier, false);
    }
}

void ProjektdatenSettings::TransferAddress(const LocalizationData& found) {
    Field::Try([&] {
        Transaction transaction;
        m_adresse->Strasse = found.Strasse;
        m_adresse->Hausnr = found.Hausnr;
        m_adresse->Plz = found.PLZ;
        m_adresse->Ort = found.Stadt;
        m_adresse->Ortsteil = found.Stadtteil;
        m_adresse->Land = found.Land;
        transaction.Commit();
    });
}

void ProjektdatenSettings::DataAccepted(const ContactTransfer& contact) {
    constexpr std::pair<const char*, Column<std::string> Adresse::*> COLUMNS[] = {
        {"Name", &Adresse::Nachname}, {"Phone", &Adresse::Telefon}, {"Mail", &Adresse::Email}};
    const auto selected = contact.GetSelectedValues();
    Field::Try([&] {
        Transaction transaction;
        for (const auto& [name, column] : COLUMNS)
            if (selected.contains(name)) (*m_adresse).*column = selected.at(name);
        transaction.Commit();
    });
}
