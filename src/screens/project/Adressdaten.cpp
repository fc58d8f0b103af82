#include "screens/project/Adressdaten.h"

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "screens/shared/ContactLinks.h"
#include "ui/Field.h"

REGISTER_COMPONENT(Adressdaten)

void Adressdaten::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Requires<Records>();
}

void Adressdaten::OnCreate() {
    constexpr struct {
        const char *name, *field;
        Column<std::string> Adresse::*text;
        void (*open)(const std::string&);
    } BUTTONS[] = {
        {"ButtonMail", "EMail", &Adresse::Email, ContactLinks::OpenMail},
        {"ButtonHomepage", "Homepage", &Adresse::Homepage, ContactLinks::OpenHomepage},
        {"ButtonTelefon", "Telefon", &Adresse::Telefon, ContactLinks::OpenPhone},
        {"ButtonTelefon2", "Telefon2", &Adresse::Telefon2, ContactLinks::OpenPhone},
        {"ButtonMobil", "Mobil", &Adresse::Mobil, ContactLinks::OpenPhone},
    };
    // Nothing can be entered before Edit has set an address.
    for (const Ref<Selectable>& control : AllBelow<Selectable>()) control->Interactable = false;
    for (const auto& [name, field, text, open] : BUTTONS) {
        const Ref<Button> button = Find<Button>(name);
        button->OnClick.Add(this, [this, text = text, open = open] { open((*m_adresse).*text); });
        Find<InputField>(field)->OnText.Add(
            this, [button](const std::string& typed) { button->Interactable = !typed.empty(); });
    }
}

void Adressdaten::Edit(Adresse& address) {
    m_adresse = &address;
    Get<Records>()->Show(address);
}
