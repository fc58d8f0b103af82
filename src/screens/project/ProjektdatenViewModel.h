#pragma once

#include "data/Projekt.h"
#include "engine/ui/InputField.h"
#include "ui/screens/BindableProperty.h"

// The texts of a project and of one address, for screens that show and edit them. A change is stored at once.
//     m_texts.Bind(address);
//     m_texts.Edit(m_texts.Ort, Find<InputField>("Ort"));
class ProjektdatenViewModel : public Listener {
public:
    using Text = BindableProperty<std::string>;

    Text Bezeichnung, Kennung;
    Text Anrede, Titel, Vorname, Nachname, Namenszusatz1, Namenszusatz2;
    Text Strasse, Hausnr, PLZ, Ort, Ortsteil, Land;
    Text Telefon, Telefon2, Mobil, Fax, EMail, Homepage;

    ProjektdatenViewModel();

    // Shows these values and stores changes there, or nowhere if there is none.
    void Bind(std::shared_ptr<Projekt> project);
    void Bind(std::shared_ptr<Adresse> address);

    // The field shows the text from now on, and what the user writes there becomes its value. Several fields may.
    void Edit(Text& text, const Ref<InputField>& field);

private:
    std::shared_ptr<Projekt> m_projekt;
    std::shared_ptr<Adresse> m_adresse;
};
