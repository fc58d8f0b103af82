#include "screens/project/ProjektdatenViewModel.h"

namespace {

using Model = ProjektdatenViewModel;

// The texts, and the columns in which they are stored.
template <class R>
struct Stored {
    Model::Text Model::*Shown;
    Column<std::string> R::*Place;
};

constexpr Stored<Projekt> PROJEKT[] = {
    {&Model::Bezeichnung, &Projekt::Bezeichnung},
    {&Model::Kennung, &Projekt::Kennung},
};
constexpr Stored<Adresse> ADRESSE[] = {
    {&Model::Anrede, &Adresse::Anrede},
    {&Model::Titel, &Adresse::Titel},
    {&Model::Vorname, &Adresse::Vorname},
    {&Model::Nachname, &Adresse::Nachname},
    {&Model::Namenszusatz1, &Adresse::Namenszusatz1},
    {&Model::Namenszusatz2, &Adresse::Namenszusatz2},
    {&Model::Strasse, &Adresse::Strasse},
    {&Model::Hausnr, &Adresse::Hausnr},
    {&Model::PLZ, &Adresse::Plz},
    {&Model::Ort, &Adresse::Ort},
    {&Model::Ortsteil, &Adresse::Ortsteil},
    {&Model::Land, &Adresse::Land},
    {&Model::Telefon, &Adresse::Telefon},
    {&Model::Telefon2, &Adresse::Telefon2},
    {&Model::Mobil, &Adresse::Mobil},
    {&Model::Fax, &Adresse::Fax},
    {&Model::EMail, &Adresse::Email},
    {&Model::Homepage, &Adresse::Homepage},
};

template <class R, std::size_t N>
void StoreChanges(Model& model, const Stored<R> (&columns)[N], const std::shared_ptr<R>& record) {
    for (const auto& [text, column] : columns)
        (model.*text).OnValueChanged.Add(&model, [&record, column = column](const std::string& value) {
            if (record) (*record).*column = value;
        });
}

// Without a record while its values are taken over: showing it must not edit it.
template <class R, std::size_t N>
void Show(Model& model, const Stored<R> (&columns)[N], std::shared_ptr<R>& shown, std::shared_ptr<R> record) {
    shown = nullptr;
    if (record)
        for (const auto& [text, column] : columns) model.*text = *((*record).*column);
    shown = std::move(record);
}

}

ProjektdatenViewModel::ProjektdatenViewModel() {
    StoreChanges(*this, PROJEKT, m_projekt);
    StoreChanges(*this, ADRESSE, m_adresse);
}

void ProjektdatenViewModel::Bind(std::shared_ptr<Projekt> project) {
    Show(*this, PROJEKT, m_projekt, std::move(project));
}

void ProjektdatenViewModel::Bind(std::shared_ptr<Adresse> address) {
    Show(*this, ADRESSE, m_adresse, std::move(address));
}

void ProjektdatenViewModel::Edit(Text& text, const Ref<InputField>& field) {
    field->Text = *text;
    text.OnValueChanged.Add(field.Raw(), [field](const std::string& value) { field->Text = value; });
    field->OnEditEnd.Add(this, [&text](const std::string& value) { text = value; });
}
