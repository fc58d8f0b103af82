#pragma once

#include <optional>
#include <string>

#include "base/Decimal.h"

// An offer or an order with one item, as its document has places for it. A text that was never entered is absent.
struct Auftrag {
    using Text = std::optional<std::string>;

    Text Datum, Frist, Betreff, Angebotsnummer;
    int Bindefrist = 0;

    // The customer. Numbers that may begin with 0, have letters or are too long for an integer are texts.
    int Kundennummer = 0;
    Text Firma, Vorname, Nachname, Adresse, Hausnummer, Wohnort, Land, Telefon, Mobil;
    Text Lieferung;  // the address for it

    // The item
    int Position = 0, Menge = 0;
    Text ME, Artikelnr, Leistung;
    Decimal Einzelpreis, Gesamtpreis, Endbetrag;

    Text Bankverbindung, Kontonummer;
    int BLZ = 0;

    Text Arbeitsauftrag, Arbeitsbericht;
};
