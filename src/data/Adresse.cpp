#include "data/Adresse.h"

#include <algorithm>

#include "engine/resources/Palette.h"

Adresse::Adresse() : Record("Adresse") {}

std::shared_ptr<Adresse> Adresse::Create(Projekt* project, enum AdressTyp role) {
    auto address = std::make_shared<Adresse>();
    if (project)
        address->Owner = project;
    else
        address->Load({{"Projekt_UUID", ToDb(Guid::New())}});
    address->AdressTyp = role;
    address->Anrede = "Herr";
    for (auto* text :
         {&address->Titel, &address->Vorname, &address->Nachname, &address->Namenszusatz1, &address->Namenszusatz2,
          &address->Strasse, &address->Hausnr, &address->Plz, &address->Ort, &address->Ortsteil, &address->Land,
          &address->Telefon, &address->Telefon2, &address->Mobil, &address->Fax, &address->Email, &address->Homepage})
        *text = "";
    address->Insert();
    return address;
}

bool Adresse::IsValid() const {
    return std::ranges::none_of(std::array{&Vorname, &Nachname, &Strasse, &Hausnr, &Plz, &Ort, &Telefon},
                                [](auto* text) { return (*text)->empty(); });
}

Colour Adresse::GetAdresstypColor(std::string_view label) {
    if (label == "Projektadresse") return Palette<"project">;
    if (label == "Bauherr") return Palette<"owner">;
    if (label == "Planer") return Palette<"planner">;
    if (label == "Sachbearbeiter") return Palette<"clerk">;
    return {};
}
