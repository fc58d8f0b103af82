#pragma once

#include "data/Projekt.h"
#include "engine/base/Colour.h"

// Postal address and contact data of a participant in a project, or of the user.
class Adresse : public Record {
public:
    Adresse();
    // Creates an address and stores it. `project` is null for the address of the user.
    static std::shared_ptr<Adresse> Create(Projekt* project, enum AdressTyp role);

    Parent<&Projekt::Adressen> Owner{*this, "Projekt_UUID"};
    Column<std::string> Anrede{*this, "Anrede"};
    Column<std::string> Titel{*this, "Titel"};
    Column<std::string> Vorname{*this, "Vorname"};
    Column<std::string> Nachname{*this, "Nachname"};  // last name or company
    Column<std::string> Namenszusatz1{*this, "Namenszusatz1"};
    Column<std::string> Namenszusatz2{*this, "Namenszusatz2"};
    Column<std::string> Strasse{*this, "Strasse"};
    Column<std::string> Hausnr{*this, "Hausnr"};
    Column<std::string> Plz{*this, "Plz"};
    Column<std::string> Ort{*this, "Ort"};
    Column<std::string> Ortsteil{*this, "Ortsteil"};
    Column<std::string> Land{*this, "Land"};
    Column<std::string> Telefon{*this, "Telefon"};
    Column<std::string> Telefon2{*this, "Telefon2"};
    Column<std::string> Mobil{*this, "Mobil"};
    Column<std::string> Fax{*this, "Fax"};
    Column<std::string> Email{*this, "Email"};
    Column<std::string> Homepage{*this, "Homepage"};
    Column<std::string> Bundesland{*this, "Bundesland"};
    Column<enum AdressTyp> AdressTyp{*this, "AdressTyp"};

    bool IsValid() const;  // whether name, address and telephone number are filled in

    // The colour for a role on the pages of a project. `label` is the name of the role, such as "Bauherr".
    static Colour GetAdresstypColor(std::string_view label);
};
