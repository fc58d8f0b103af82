#pragma once

#include <string>

#include "documents/PageLayout.h"

class Adresse;
class Projekt;

// An address as letters have it: name, street and town below each other, or those that were entered in one line.
void DrawAddressee(PageLayout& page, int y, const Adresse& address);
std::string AddressLine(const Adresse& address, const std::string& separator);

// Pages about a project and the people in it. Each fills one page between header and footer.

// The letter that the documents come with; `user` is who sends it.
void GenerateDeckblatt(PageLayout& page, const Projekt& project, const Adresse& user, const std::string& subject,
                       const std::string& salutation, const std::string& text1, const std::string& text2);

void DrawProjektdaten_1(PageLayout& page, const Projekt& project);  // the project and, once entered, its owner
void DrawProjektdaten_2(PageLayout& page, const Projekt& project);  // who plans it and who works on it
