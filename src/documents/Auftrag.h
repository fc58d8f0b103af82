#pragma once

#include <optional>
#include <string>

#include "base/Decimal.h"

// The data of an offer or an order with one item, with a member for each field of its document. Texts that were never
// entered have no value.
struct Auftrag {
    using Text = std::optional<std::string>;

    Text Datum, Frist, Betreff, Angebotsnummer;
    int Bindefrist = 0;

    // The customer. Numbers that may begin with 0, contain letters or exceed an integer are texts.
    int Kundennummer = 0;
    Text Firma, Vorname, Nachname, Adresse, Hausnummer, Wohnort, Land, Telefon, Mobil;
    Text Lieferung;  // delivery address

    // The item
    int Position = 0, Menge = 0;
    Text ME, Artikelnr, Leistung;
    Decimal Einzelpreis, Gesamtpreis, Endbetrag;

    Text Bankverbindung, Kontonummer;
    int BLZ = 0;

    Text Arbeitsauftrag, Arbeitsbericht;
};
