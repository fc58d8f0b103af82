#include "documents/SimplePDF.h"

#include <algorithm>
#include <array>

#include "data/DataManager.h"
#include "data/Projekt.h"
#include "documents/Printable.h"
#include "documents/ProjectPages.h"
#include "engine/device/Paths.h"
#include "pdf/pdfDocument.h"
#include "pdf/pdfException.h"

using enum predefinedColor;
using enum predefinedFont;

namespace {

using Lines = std::vector<paragraphLine>;

constexpr int LEFT = PageLayout::MarginLeft, RIGHT = PageLayout::Right;
constexpr int THIRD = PageLayout::Third, LAST_THIRD = PageLayout::Width - THIRD;
constexpr int RIGHT_HALF = PageLayout::Width - PageLayout::Middle;

// One line in the list of items of an offer.
Lines Item(int topMargin, const std::array<const char*, 7>& texts) {
    constexpr int COLUMNS[] = {5, 50, 100, 150, 230, 350, 450};
    Lines line;
    for (std::size_t i = 0; i < texts.size(); ++i) line.push_back({texts[i], i ? 0 : topMargin, COLUMNS[i]});
    return line;
}

void DrawTable(pdfPage& page, int y, int rows) {
    pdfTable table;
    table.tableHeaderStyle = {csHelveticaBold, 11};
    const std::pair<const char*, int> columns[] = {{"Pos.", 32},         {"Menge", 46},     {"ME", 28},
                                                   {"Artikel-NR", 64},   {"Leistung", 171}, {"Einzelpreis €", 79},
                                                   {"Gesamtpreis €", 91}};
    for (const auto& [title, width] : columns)
        table.tableHeader.addColumn({Printable(title), predefinedAlignment::csLeft, width});
    for (int i = 0; i < rows; ++i) table.addRow(table.createRow());
    page.addTable(table, LEFT, y);
}

}

std::filesystem::path SimplePDF::Path() const { return Paths::Data() / "PDF" / FileName; }

pdfDocument SimplePDF::NewDocument() const {
    if (!DataManager::UserAdresse) throw pdfWritingErrorException("Das PDF konnte nicht geschrieben werden");
    return {Title, Author, m_openBookmark};
}

void SimplePDF::Write(const pdfDocument& document) const {
    if (FileName.find('/') != FileName.npos)
        throw pdfWritingErrorException("Die Datei konnte nicht geschrieben werden");
    std::error_code error;  // ignored: without the folder, createPDF throws
    std::filesystem::create_directory(Path().parent_path(), error);
    document.createPDF(Path());
}

void SimplePDF::CreateAngebotPDF(const Projekt& project) const {
    pdfDocument document = NewDocument();
    pdfPage& page = document.addPage();
    PageLayout letter(page);
    const Adresse& customer = *project.Projektadresse;
    DrawAddressee(letter, 780, *DataManager::UserAdresse);
    letter.Paragraph({{"Liegenschaft"}}, LEFT, 680, 8, csBlack);
    DrawAddressee(letter, 660, customer);
    letter.Paragraph({{"Lieferung an:"}, {AddressLine(customer, ", "), 0, 70}}, LEFT, 585, 10, csBlack);
    page.addParagraph({{"Datum:"}, {"Bindefrist:", 12}, {"Kunden-Nr.:", 20}, {"Angebots-Nr.:", 12}}, LAST_THIRD, 660,
                      csHelvetica, 10);
    page.addText("Angebot Trandell App", LEFT, 500, csHelveticaBold, 16);
    page.addText("Angebotsauftrag", LEFT, 470, csHelveticaBold, 10);

    Lines list = Item(0, {"Pos.", "Menge", "ME", "Artikel-Nr.", "Leistung", "Einzel-Preis", "Gesamt"});
    std::ranges::move(Item(15, {"1", "1", "St.", "-", "Bitte Kurztext eingeben...", "0,00", "0,00"}),
                      std::back_inserter(list));
    page.addParagraph(list, LEFT, 400, csHelvetica, 10, csBlack);
    page.drawLine(LEFT, 395, RIGHT, 395);
    page.addParagraph({{"Endbetrag:", 12}}, RIGHT_HALF, 345, csHelveticaBold, 11);
    page.drawLine(RIGHT_HALF, 345, RIGHT, 345);
    page.drawLine(RIGHT_HALF, 330, RIGHT, 330);

    page.addText("Schlusstext", LEFT, 260, csHelveticaBold, 10);
    page.drawLine(LEFT, 100, RIGHT, 100);
    page.addParagraph({{"Bankverbindung:"}, {"Kontonummer", 0, 100}, {"BLZ", 0, 250}}, LEFT, 90, csHelvetica, 10,
                      csBlack);
    Write(document);
}

void SimplePDF::CreateAuftragPDF(const Projekt& project) const {
    pdfDocument document = NewDocument();
    pdfPage& page = document.addPage();
    PageLayout letter(page);
    const Adresse& customer = *project.Projektadresse;
    DrawAddressee(letter, 780, *DataManager::UserAdresse);
    letter.Paragraph({{AddressLine(*DataManager::UserAdresse, " | ")}}, LEFT, 700, 9, csBlack);
    letter.Paragraph({{"Liegenschaft"}}, LEFT, 680, 7, csBlack);
    DrawAddressee(letter, 660, customer);
    letter.Paragraph({{"XY"}}, LEFT, 585, 7, csBlack);
    DrawAddressee(letter, 570, customer);
    page.addParagraph({{"Datum:"},
                       {"Wartungszyklus:", 12},
                       {"Abrechnungszyklus:", 12},
                       {"Belegnummer:", 12},
                       {"Termin am:", 12},
                       {"Telefon:", 12},
                       {"Mobil:", 12}},
                      LAST_THIRD, 660, csHelvetica, 10);
    page.addText("Auftrag Trandell App", LEFT, 500, csHelveticaBold, 16);
    page.drawRectangle(LEFT, 480, RIGHT, 400, csBlack, csWhite);
    page.addText("Arbeitsauftrag", LEFT + 5, 470, csHelveticaBold, 10);

    DrawTable(page, 395, 3);
    page.drawLine(RIGHT_HALF, 285, RIGHT, 285);
    page.addParagraph({{"Summe Netto:"}, {"zuzgl. 19% gesetzl. MwSt.:", 12}}, RIGHT_HALF, 300, csHelvetica, 10);
    page.drawLine(RIGHT_HALF, 270, RIGHT, 270);
    page.addParagraph({{"Zwischensumme:"}}, RIGHT_HALF, 275, csHelveticaBold, 10);
    DrawTable(page, 260, 2);
    page.addParagraph({{"Zwischensumme"}, {"Summe", 20}}, RIGHT_HALF, 180, csHelveticaBold, 10);
    page.drawRectangle(476, 190, RIGHT, 175, csBlack, csWhite);
    page.drawRectangle(476, 170, RIGHT, 155, csBlack, csWhite);

    page.drawRectangle(LEFT, 150, RIGHT, 90, csBlack, csWhite);
    page.addText("Arbeitsbericht", LEFT + 5, 140, csHelveticaBold, 10);
    const std::tuple<int, const char*, const char*> signatures[] = {
        {60, "Ort / Datum", "Ort / Datum"}, {20, "Unterschrift des Auftraggebers ", "Unterschrift des Auftragnehmers"}};
    for (const auto& [y, left, right] : signatures) {
        page.drawLine(LEFT, y, THIRD, y);
        page.drawLine(LAST_THIRD, y, RIGHT, y);
        page.addText(left, LEFT, y - 10, csHelvetica, 10);
        page.addText(right, LAST_THIRD, y - 10, csHelvetica, 10);
    }
    Write(document);
}
