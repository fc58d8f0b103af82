#include "screens/start/ProjektListButton.h"

#include "engine/ui/Button.h"
#include "ui/I18nText.h"

REGISTER_COMPONENT(ProjektListButton)

namespace {

constexpr float WIDTH_FOR_DATES = 640;

}

const ProjektEntry::Texts& ProjektListButton::TemplateTexts() const {
    static constexpr Texts TEXTS{"Bezeichnung", "Erstellt/Value", "Editiert/Value", "Cloud/Value", "%d.%m.%y %H:%M"};
    return TEXTS;
}

void ProjektListButton::OnCreate() {
    ProjektEntry::OnCreate();
    Find<Button>("Delete")->OnClick.Add(this, [this] { DeleteClicked.Raise(Project()); });
}

void ProjektListButton::Initialize(std::shared_ptr<Projekt> project) {
    ProjektEntry::Initialize(std::move(project));
    const std::string number = Project()->Kennung->empty() ? "-" : *Project()->Kennung;
    Find<I18nText>("Nummer")->i18n_text = {"Nr.: " + number, "Code: " + number};
}

void ProjektListButton::SetSelectionMode(bool selecting) {
    ProjektEntry::SetSelectionMode(selecting);
    ShowParts();
}

// On a narrow screen the dates are hidden, as the name needs the room.
void ProjektListButton::ShowParts() {
    Find("Daten")->Active = !Selecting() && Get<Rect>()->Width() >= WIDTH_FOR_DATES;
    Find("Delete")->Active = Selecting();
}
