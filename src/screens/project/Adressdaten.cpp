#include "screens/project/Adressdaten.h"

#include "engine/ui/Button.h"
#include "screens/shared/ContactLinks.h"
#include "ui/Bind.h"

REGISTER_COMPONENT(Adressdaten)

void Adressdaten::OnCreate() {
    // In both languages the German word is stored.
    PropertyList list;
    for (const I18n_String& text :
         {I18n_String("Herr", "Mr"), {"Frau", "Mrs"}, {"Firma", "Company"}, {"Eheleute", "Mr & Mrs"}})
        list.push_back(std::make_shared<FieldProperty>(text.de, text));
    Find<SelectionField>("Anrede")->SetList(list);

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
    for (const auto& [name, field, text, open] : BUTTONS) {
        const Ref<Button> button = Find<Button>(name);
        button->Interactable = false;
        button->OnClick.Add(this, [this, text = text, open = open] { open((*m_adresse).*text); });
        Find<InputField>(field)->OnText.Add(
            this, [button](const std::string& typed) { button->Interactable = !typed.empty(); });
    }
}

void Adressdaten::Edit(Adresse& address) {
    constexpr std::pair<const char*, Column<std::string> Adresse::*> FIELDS[] = {
        {"Titel", &Adresse::Titel},
        {"Vorname", &Adresse::Vorname},
        {"Nachname", &Adresse::Nachname},
        {"NZusatz1", &Adresse::Namenszusatz1},
        {"NZusatz2", &Adresse::Namenszusatz2},
        {"Strasse", &Adresse::Strasse},
        {"Hausnr", &Adresse::Hausnr},
        {"PLZ", &Adresse::Plz},
        {"Ort", &Adresse::Ort},
        {"Ortsteil", &Adresse::Ortsteil},
        {"Land", &Adresse::Land},
        {"Telefon", &Adresse::Telefon},
        {"Mobil", &Adresse::Mobil},
        {"Telefon2", &Adresse::Telefon2},
        {"Fax", &Adresse::Fax},
        {"EMail", &Adresse::Email},
        {"Homepage", &Adresse::Homepage},
    };
    m_adresse = &address;
    for (const auto& [name, text] : FIELDS) Bind(Find<InputField>(name), address.*text);
    const Ref<SelectionField> salutation = Find<SelectionField>("Anrede");
    salutation->SetPropertyWithoutEvent(salutation->Properties().front());  // for one that is not in the list
    Bind(salutation, address.Anrede);
}
