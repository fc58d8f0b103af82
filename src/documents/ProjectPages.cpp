#include "documents/ProjectPages.h"

#include <array>

#include "base/DateTime.h"
#include "data/Adresse.h"

using enum predefinedColor;
using enum predefinedFont;

namespace {

constexpr int LEFT = PageLayout::MarginLeft, RIGHT = PageLayout::Right, MIDDLE = PageLayout::Middle;
constexpr int THIRD = PageLayout::Third, LAST_THIRD = PageLayout::Width - THIRD;

// A field of an address: a caption, the value in the row below, and a line from From to To under the value.
struct Field {
    int Row;
    const char* Caption;
    Column<std::string> Adresse::*Value;
    int X, From, To;
};
constexpr Field FIELDS[] = {
    {0, "Anrede", &Adresse::Anrede, LEFT, LEFT, MIDDLE - 10},
    {0, "Titel", &Adresse::Titel, MIDDLE, MIDDLE, RIGHT},
    {2, "Vorname", &Adresse::Vorname, LEFT, LEFT, MIDDLE - 10},
    {2, "Nachname", &Adresse::Nachname, MIDDLE, MIDDLE, RIGHT},
    {4, "Namenszusatz 1", &Adresse::Namenszusatz1, LEFT, LEFT, MIDDLE - 10},
    {4, "Namenszusatz 2", &Adresse::Namenszusatz2, MIDDLE, MIDDLE, RIGHT},
    {6, "Straße", &Adresse::Strasse, LEFT, LEFT, LAST_THIRD - 10},
    {6, "Hausnr.", &Adresse::Hausnr, LAST_THIRD, LAST_THIRD, RIGHT},
    {8, "Postleitzahl", &Adresse::Plz, LEFT, LEFT, THIRD - 10},
    {8, "Ort", &Adresse::Ort, LAST_THIRD, THIRD, RIGHT},
    {10, "Ortsteil", &Adresse::Ortsteil, LEFT, LEFT, MIDDLE - 10},
    {10, "Land", &Adresse::Land, MIDDLE, MIDDLE, RIGHT},
    {12, "Telefon", &Adresse::Telefon, LEFT, LEFT, THIRD + 10},
    {12, "Mobil", &Adresse::Mobil, THIRD + 20, THIRD + 20, LAST_THIRD - 10},
    {12, "Telefon 2", &Adresse::Telefon2, LAST_THIRD, LAST_THIRD, RIGHT},
    {14, "Fax", &Adresse::Fax, LEFT, LEFT, THIRD + 10},
    {14, "E-Mail", &Adresse::Email, THIRD + 20, THIRD + 20, LAST_THIRD - 10},
    {14, "Homepage", &Adresse::Homepage, LAST_THIRD, LAST_THIRD, RIGHT},
};

void DrawField(PageLayout& page, int row, const std::string& caption, const std::string& value, int x, int from,
               int to) {
    page.Text(caption, x, row, 10, false, csLightGray);
    page.Text(value, x, row + 1, 13, false, csNoColor, to);
    page.Rule(row + 1, from, to);
}

void DrawAddress(PageLayout& page, int row, const char* title, predefinedColor color, const Adresse& address) {
    page.Text(title, LEFT, row, 14, true, color);
    for (const auto& [below, caption, value, x, from, to] : FIELDS)
        DrawField(page, row + 1 + below, caption, *(address.*value), x, from, to);
}

std::string Both(const std::string& first, const std::string& second) {
    return first + (first.empty() || second.empty() ? "" : " ") + second;
}

std::array<std::string, 3> AddressLines(const Adresse& address) {
    return {Both(address.Vorname, address.Nachname), Both(address.Strasse, address.Hausnr),
            Both(address.Plz, address.Ort)};
}

}

void DrawAddressee(PageLayout& page, int y, const Adresse& address) {
    const auto [name, street, town] = AddressLines(address);
    page.Paragraph({{name}, {street, 12}, {town, 12}}, LEFT, y, 12, csBlack, LAST_THIRD - 10);
}

std::string AddressLine(const Adresse& address, const std::string& separator) {
    std::string line;
    for (const std::string& part : AddressLines(address))
        if (!part.empty()) line += (line.empty() ? "" : separator) + part;
    return line;
}

void GenerateDeckblatt(PageLayout& page, const Projekt& project, const Adresse& user, const std::string& subject,
                       const std::string& salutation, const std::string& text1, const std::string& text2) {
    const int top = pdfPage::height - 30;
    DrawAddressee(page, top, user);
    page.Paragraph({{"Datum: " + DateTime::Now().ToString("%d.%m.%Y")},
                    {"Telefon: " + *user.Telefon, 12},
                    {"Mobil: " + *user.Mobil, 12},
                    {"Fax: " + *user.Fax, 12},
                    {"E-Mail: " + *user.Email, 12}},
                   LAST_THIRD, top, 10);
    page.Paragraph({{AddressLine(user, " | ")}}, LEFT, 700, 9, csBlack);

    const Adresse& site = *project.Projektadresse;
    const auto [customer, street, town] = AddressLines(site);
    page.Paragraph({{"Auftraggeber/Projekt"}}, LEFT, 680, 7, csBlack);
    page.Paragraph({{customer}, {"Tel: " + *site.Telefon + ", Mobil: " + *site.Mobil, 12}, {site.Email, 12}}, LEFT, 660,
                   12, csBlack);
    page.Paragraph({{"Projektadresse"}}, LEFT, 585, 7, csBlack);
    page.Paragraph({{street, 12}, {town, 12}, {site.Ortsteil, 12}}, LEFT, 570, 12, csBlack);

    page.Text(subject, LEFT, 22, 16, true);
    page.Text(salutation, LEFT, 25, 12);
    page.Text(text1, LEFT, 27, 12);
    page.Text(text2, LEFT, 28, 12);

    pdfPage& paper = page.Page();
    paper.drawLine(LEFT, 80, THIRD, 80);
    paper.addText("Unterschrift", LEFT, 70, csHelvetica, 10);
    paper.drawLine(LAST_THIRD, 80, RIGHT, 80);
    paper.addText("Ort / Datum", LAST_THIRD, 70, csHelvetica, 10);
}

void DrawProjektdaten_1(PageLayout& page, const Projekt& project) {
    page.Text("Projektdaten", LEFT, 4, 14, true, csLightGray);
    DrawField(page, 5, "Projektname", project.Bezeichnung, LEFT, LEFT, RIGHT);
    DrawAddress(page, 8, "Projektadresse", csLightBlue, *project.Projektadresse);
    const Adresse& owner = *project.Bauherr;
    if (!owner.Vorname->empty() || !owner.Nachname->empty() || !owner.Strasse->empty())
        DrawAddress(page, 26, "Bauherr", csRed, owner);
}

void DrawProjektdaten_2(PageLayout& page, const Projekt& project) {
    DrawAddress(page, 5, "Planer", csBlack, *project.Planer);
    DrawAddress(page, 23, "Sachbearbeiter", csCyan, *project.Sachbearbeiter);
}
