#include "screens/project/Adressdaten.h"

#include "engine/ui/Button.h"
#include "screens/shared/ContactLinks.h"
#include "ui/controls/SelectionField.h"

REGISTER_COMPONENT(Adressdaten)

void Adressdaten::Edit(ProjektdatenViewModel& texts) {
    using Model = ProjektdatenViewModel;
    constexpr std::pair<const char*, Model::Text Model::*> FIELDS[] = {
        {"Titel", &Model::Titel},
        {"Vorname", &Model::Vorname},
        {"Nachname", &Model::Nachname},
        {"NZusatz1", &Model::Namenszusatz1},
        {"NZusatz2", &Model::Namenszusatz2},
        {"Strasse", &Model::Strasse},
        {"Hausnr", &Model::Hausnr},
        {"PLZ", &Model::PLZ},
        {"Ort", &Model::Ort},
        {"Ortsteil", &Model::Ortsteil},
        {"Land", &Model::Land},
        {"Telefon", &Model::Telefon},
        {"Mobil", &Model::Mobil},
        {"Telefon2", &Model::Telefon2},
        {"Fax", &Model::Fax},
        {"EMail", &Model::EMail},
        {"Homepage", &Model::Homepage},
    };
    for (const auto& [name, text] : FIELDS) texts.Edit(texts.*text, Find<InputField>(name));
    EditAnrede(texts.Anrede, texts);

    const struct {
        const char* name;
        const Model::Text& text;
        void (*open)(const std::string&);
    } BUTTONS[] = {
        {"ButtonMail", texts.EMail, ContactLinks::OpenMail},
        {"ButtonHomepage", texts.Homepage, ContactLinks::OpenHomepage},
        {"ButtonTelefon", texts.Telefon, ContactLinks::OpenPhone},
        {"ButtonTelefon2", texts.Telefon2, ContactLinks::OpenPhone},
        {"ButtonMobil", texts.Mobil, ContactLinks::OpenPhone},
    };
    for (const auto& [name, text, open] : BUTTONS)
        Find<Button>(name)->OnClick.Add(&texts, [&text = text, open = open] { open(*text); });
}

// In both languages the German word is stored.
void Adressdaten::EditAnrede(ProjektdatenViewModel::Text& anrede, Listener& model) {
    PropertyList list;
    for (const I18n_String& text :
         {I18n_String("Herr", "Mr"), {"Frau", "Mrs"}, {"Firma", "Company"}, {"Eheleute", "Mr & Mrs"}})
        list.push_back(std::make_shared<FieldProperty>(text.de, text));
    const Ref<SelectionField> field = Find<SelectionField>("Anrede");
    field->SetList(list);

    // What is none of them looks like the first one, not like that of the address before.
    const auto show = [field](const std::string& value) {
        const PropertyList& list = field->Properties();
        field->SetPropertyWithoutEvent(list[std::max(IndexOfValue(list, value), 0)]);
    };
    show(anrede);
    anrede.OnValueChanged.Add(field.Raw(), show);
    field->OnPropertyChanged.Add(
        &model, [&anrede](const std::shared_ptr<FieldProperty>& chosen) { anrede = chosen->value.As<std::string>(); });
}
