#include "base/DateTime.h"
#include "data/Adresse.h"
#include "documents/HousePages.h"
#include "documents/ProjectPages.h"
#include "pdf/pdfDocument.h"
#include "support/PdfReader.h"
#include "support/TemporaryFolder.h"

namespace {

// The text of a drawn page, as another program reads it from the PDF file.
std::string Read(const std::function<void(PageLayout&)>& draw) {
    pdfDocument document("", "", false);
    PageLayout page(document.addPage());
    draw(page);
    const TemporaryFolder folder;
    document.createPDF(folder / "a.pdf");
    return PdfReader::Text(folder / "a.pdf");
}

std::shared_ptr<Adresse> Person(const char* first, const char* last) {
    auto address = std::make_shared<Adresse>();
    address->Vorname = first;
    address->Nachname = last;
    return address;
}

TEST(Pages, TellOfTheProject) {
    Projekt project;
    project.Bezeichnung = "Einfamilienhaus Berger";
    const std::shared_ptr<Adresse> persons[] = {Person("Sabine und Jörg", "Berger"), Person("", ""),
                                                Person("Miriam", "Kolb"), Person("Eva", "Lindner")};
    project.Projektadresse = *persons[0];
    project.Bauherr = *persons[1];
    project.Planer = *persons[2];
    project.Sachbearbeiter = *persons[3];
    Adresse &site = *project.Projektadresse, &clerk = *project.Sachbearbeiter;
    site.Anrede = "Eheleute";
    site.Strasse = "Am Mühlbach";
    site.Hausnr = "7a";
    site.Plz = "86919";
    site.Ort = "Utting am Ammersee";
    site.Ortsteil = "Holzhausen";
    site.Land = "Deutschland";
    site.Telefon = "08806 555 0143";
    site.Mobil = "0151 555 01438";
    site.Email = "berger@example.org";
    clerk.Strasse = "Ahornweg";
    clerk.Hausnr = "12";
    clerk.Plz = "86911";
    clerk.Ort = "Dießen";
    clerk.Fax = "08807 555 0121";

    const auto cover = [&](PageLayout& page) {
        GenerateDeckblatt(page, project, clerk, "Heizlastberechnung", "Sehr geehrte Familie Berger,", "anbei", "Bitte");
    };
    EXPECT_EQ(Read(cover), "Eva Lindner Datum: " + DateTime::Now().ToString("%d.%m.%Y") +
                               R"(
Ahornweg 12 Telefon:
86911 Dießen Mobil:
Fax: 08807 555 0121
E-Mail:
Eva Lindner | Ahornweg 12 | 86911 Dießen
Auftraggeber/Projekt
Sabine und Jörg Berger
Tel: 08806 555 0143, Mobil: 0151 555 01438
berger@example.org
Projektadresse
Am Mühlbach 7a
86919 Utting am Ammersee
Holzhausen
Heizlastberechnung
Sehr geehrte Familie Berger,
anbei
Bitte
Unterschrift Ort / Datum
)"
                               "\f");

    const auto first = [&](PageLayout& page) {
        page.Draw_TGA_Header("Projektdaten", "Heizlastberechnung", project.Bezeichnung, "1");
        DrawProjektdaten_1(page, project);
        page.DrawFooter("Seite 1");
    };
    const std::string text = R"(Projektdaten Heizlastberechnung
Projekt-Nr.: Bez.: Einfamilienhaus Berger Seite 1
Projektdaten
Projektname
Einfamilienhaus Berger
Projektadresse
Anrede Titel
Eheleute
Vorname Nachname
Sabine und Jörg Berger
Namenszusatz 1 Namenszusatz 2
Straße Hausnr.
Am Mühlbach 7a
Postleitzahl Ort
86919 Utting am Ammersee
Ortsteil Land
Holzhausen Deutschland
Telefon Mobil Telefon 2
08806 555 0143 0151 555 01438
Fax E-Mail Homepage
berger@example.org
)";
    EXPECT_EQ(Read(first), text + "Seite 1 Brimova\n\f");
    project.Bauherr->Strasse = "Seeweg";
    EXPECT_TRUE(Read(first).starts_with(text + "Bauherr\nAnrede Titel\nVorname Nachname\n"));

    project.Bezeichnung = std::string(200, 'n');
    project.Projektadresse->Telefon = std::string(60, '0');
    const std::string email = "sabine.berger@hausverwaltung-berger.example";
    project.Projektadresse->Email = email;
    const std::string cut = Read(first);
    EXPECT_NE(cut.find(email + "\n"), cut.npos) << cut;
    EXPECT_NE(cut.find("nnn... Seite 1\n"), cut.npos) << cut;
    EXPECT_NE(cut.find("000... 0151 555 01438\n"), cut.npos) << cut;

    const std::string people = Read([&](PageLayout& page) { DrawProjektdaten_2(page, project); });
    EXPECT_TRUE(people.starts_with("Planer\nAnrede Titel\nVorname Nachname\nMiriam Kolb\n")) << people;
    EXPECT_NE(people.find("\nSachbearbeiter\nAnrede Titel\nVorname Nachname\nEva Lindner\n"), people.npos) << people;
}

TEST(Pages, LoseNoLetterOfAName) {
    const auto names = [](PageLayout& page) {
        page.DrawDocument_Header("Angebot – Łukasz", "Preise in €", true);
        page.Text("Łukasz Şahin, „Dvořák“ – Škoda & Yılmaz: 5 €", 50, 2, 12);
        // Word processors write a capital ß and non-breaking hyphens.
        page.Text("WEIẞ\u2011BERGER", 50, 3, 12);
        // A subscript, a minus sign, a line break, a Greek letter, and what heating engineers write.
        page.Text("CO\u2082 bei \u22125 °C,\n3 \u03BCm, ≤ ≥ 1/2″ ∅ ⌀", 50, 4, 12);
        // Combining accents, and Cyrillic letters, which are left out.
        page.Paragraph({{"Nguyễn S\u0327ahin Mu\u0308ller Иван"}}, 50, 700, 12);
        page.DrawFooter("Seite 1 – Łukasz");
    };
    EXPECT_EQ(Read(names),
              "Angebot – Lukasz Preise in €\nLukasz Sahin, „Dvorák“ – Škoda & Yilmaz: 5 €\nWEIß-BERGER\n"
              "CO2 bei -5 °C, 3 µm, < > 1/2\" Ø Ø\n"
              "Nguyên Sahin Müller\nSeite 1 – Lukasz Brimova\n\f");
}

TEST(Pages, TellOfTheHouse) {
    const HouseFacts house{"freistehendes Einfamilienhaus", "1949-1968", 1965, 2, 9.705_d, 13.8_d, 47.125_d};
    EXPECT_EQ(Read([&](PageLayout& page) { DrawGebaeudedaten_Vorgaben(page, house); }), R"(Gebäudedaten
Normvorgaben Gebäude
Temperaturen
Außentemperatur: -10 °C Jahresmittel Außentemperatur: 8 °C
Außentemperaturkorrektur: 0K
Norm-Außentemperatur: -10 °C Innentemperatur gemäß Norm
Freie Eingaben Gebäude
Bauteile
Gebäudetyp: freistehendes Einfamilienhaus Baujahr: 1965
Typologie: 1949-1968
Geometrie
Breite: 9,7 m Geschosszahl: 2
Länge: 13,8 m Gebäudehöhe: 5,4 m
Grundfläche (Gesamt): 133,93 m²
berührter Umfang: 47,12 m
)"
                                                                                        "\f");
    const auto rooms = [](PageLayout& page) {
        pdfTable table;
        DrawRaumListe_Vereinbarung(table);
        page.Page().addTable(table, PageLayout::MarginLeft, 700);
    };
    EXPECT_EQ(Read(rooms),
              "Wohneinheiten / Mindest- Wiederauf-\n"
              "Geschoss WE / GS Raum-Nr. / -Name Innen-Temp Luftwechsel heizzeit\n\f");
    EXPECT_EQ(Read(DrawGebaeudeZusammenstellung), R"(Gebäudezusammenstellung
Wärmeverluste Gebäude
Transmissionswärmeverluste (nach außen) T,Geb -W
Mindest - Luftwechsel: -W
natürliche Infiltration: -W
mech. infiltrierter Volumenstrom: -W
Lüftungswärmeverluste V, Geb -W
Gebäudeheizlast
Norm - Heizlast -W
Spezifische Werte
Netto - Heizlast / beheiztes Gebäude -W
Netto - Heizlast / beheiztes Gebäudevolumen - W/m³
Wärmeübertragende Umfassungsfläche - m²
Wärmeübertragende Umfassungsfläche - m²
Spezifischer Transmissionswärmeverlust - W/(m²K)
)"
                                                  "\f");
}

TEST(Pages, MeasureTheGroundFloor) {
    HouseFacts house;
    house.Measure({Cell({0, 4, 0, 3}), Cell({4, 9, 0, 5})});  // edges are centre lines of walls 0.1 m thick
    EXPECT_EQ(house.Breite, 9.1_d);
    EXPECT_EQ(house.Laenge, 5.1_d);
    EXPECT_EQ(house.Umfang, 28 - 6 * 0.1_d);
    house.Measure({});
    EXPECT_EQ(house.Breite + house.Laenge + house.Umfang, 0);
}

// Lists the elements of a drawn page with their coordinates, one a line.
std::string Drawn(const std::function<void(PageLayout&)>& draw) {
    pdfPage paper;
    PageLayout page(paper);
    draw(page);
    std::ostringstream text;
    for (const auto& element : paper.elements()) {
        text << element->_coordX << " " << element->_coordY;
        if (const auto* box = dynamic_cast<const rectangleElement*>(element.get()))
            text << " to " << box->oppositeX << " " << box->oppositeY;
        else if (const auto* line = dynamic_cast<const lineElement*>(element.get()))
            text << " - " << line->endX << " " << line->endY;
        else if (const auto* letters = dynamic_cast<const textElement*>(element.get()))
            text << " " << letters->content << " " << letters->fontSize;
        text << "\n";
    }
    return text.str();
}

TEST(Pages, HaveRows) {
    EXPECT_EQ(PageLayout::SetYPosInLine(3, 10), 842 + 9 - 54 - 5 - 11);
    EXPECT_EQ(PageLayout::SetYPosInLine(3, 20), 842 + 9 - 54 - 5 - 6);
    const struct {
        std::function<void(PageLayout&)> draw;
        const char* drawn;
    } cases[] = {
        {[](PageLayout& page) { page.DrawSingleRectangle(2, "a", "Transmissionswärmeverluste"); },
         "50 819 to 565 801\n53 805 a 12\n397 805 Transmissionswärmeverluste 11\n"},
        {[](PageLayout& page) { page.DrawRectangleMultiRow(2, 4); }, "50 819 to 565 765\n"},
        {[](PageLayout& page) { page.DrawRectangleMultiRow_FixedWidth(2, 4, 100, 40, "a"); },
         "100 819 to 140 765\n115 805 a 12\n"},
        {[](PageLayout& page) { page.DrawRectangleMultiRow_FixedWidth(2, 4, 100, 40, 3, "abcdef"); },
         "100 816 to 140 766\n111 805 abcdef 9\n"},
        {[](PageLayout& page) { page.DrawCheckBox(2, false, true); },
         "297 805 - 304 805\n304 805 - 304 812\n304 812 - 297 812\n297 812 - 297 805\n299 809 - 302 807\n"
         "302 807 - 306 814\n"},
        {[](PageLayout& page) { page.Rule(2); }, "50 800 - 565 800\n"},
    };
    for (const auto& [draw, drawn] : cases) EXPECT_EQ(Drawn(draw), drawn);
}

}
