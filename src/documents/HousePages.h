#pragma once

#include <string>

#include "base/Decimal.h"
#include "documents/PageLayout.h"

// Pages about the heating load of a house. Each fills one page between header and footer.

struct HouseFacts {
    std::string Gebaeudetyp, Baualter;
    int Baujahr = 0, Geschosse = 0;
    Decimal Breite, Laenge, Umfang;  // of the ground floor; the last one along its walls
};
void DrawGebaeudedaten_Vorgaben(PageLayout& page, const HouseFacts& house);

// Places for the results of a calculation that the app does not have yet.
void DrawGebaeudeZusammenstellung(PageLayout& page);

// Gives the table of rooms its columns.
void DrawRaumListe_Vereinbarung(pdfTable& table);
