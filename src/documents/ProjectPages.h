#pragma once

#include <string>

#include "documents/PageLayout.h"

class Adresse;
class Projekt;

// An address for a letter, with name, street and town: on three lines, or on one line without empty parts.
void DrawAddressee(PageLayout& page, int y, const Adresse& address);
std::string AddressLine(const Adresse& address, const std::string& separator);

// Pages about a project and its participants. Each function fills one page between header and footer.

// The cover letter for the documents of a project. `user` is the sender.
void GenerateDeckblatt(PageLayout& page, const Projekt& project, const Adresse& user, const std::string& subject,
                       const std::string& salutation, const std::string& text1, const std::string& text2);

void DrawProjektdaten_1(PageLayout& page, const Projekt& project);  // project, its address and, if entered, its Bauherr
void DrawProjektdaten_2(PageLayout& page, const Projekt& project);  // Planer and Sachbearbeiter of the project
