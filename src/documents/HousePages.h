#pragma once

#include "documents/HouseFacts.h"
#include "documents/PageLayout.h"

// Contents of the pages about the heating load of a house, between header and footer.

void DrawGebaeudedaten_Vorgaben(PageLayout& page, const HouseFacts& house);

// Draws the captions for the results of a heating load calculation, without values: the app has no such calculation
// yet.
void DrawGebaeudeZusammenstellung(PageLayout& page);

void DrawRaumListe_Vereinbarung(pdfTable& table);  // adds the columns of the list of rooms
