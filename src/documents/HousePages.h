#pragma once

#include "documents/HouseFacts.h"
#include "documents/PageLayout.h"

// Pages about the heating load of a house. Each fills one page between header and footer.

void DrawGebaeudedaten_Vorgaben(PageLayout& page, const HouseFacts& house);

// Places for the results of a calculation that the app does not have yet.
void DrawGebaeudeZusammenstellung(PageLayout& page);

void DrawRaumListe_Vereinbarung(pdfTable& table);  // gives the table of rooms its columns
