#include "documents/SimplePDF.h"

#include <sstream>

#include "base/Guid.h"
#include "data/Adresse.h"
#include "data/DataManager.h"
#include "documents/HousePages.h"
#include "engine/device/Paths.h"
#include "pdf/pdfException.h"
#include "support/PdfReader.h"

namespace {

class SimplePDFTest : public testing::Test {
protected:
    SimplePDFTest() { Paths::Open("documents-test", Folder); }
    ~SimplePDFTest() override { std::filesystem::remove_all(Folder); }

    const std::filesystem::path Folder =
        std::filesystem::temp_directory_path() / ("documents-test-" + Guid::New().ToString());
};

TEST_F(SimplePDFTest, WritesOffersAndOrders) {
    SimplePDF document("a.pdf", "Angebot", "Eva Lindner", false);
    document.CreateAngebotPDF();
    EXPECT_EQ(PdfReader::Text(Folder / "PDF/a.pdf"), R"(Eva Lindner
Ahornweg 12
86911 Dießen
Liegenschaft
Familie Berger Datum:
Seeweg 7a Bindefrist:
86919 Utting
Kunden-Nr.:
Angebots-Nr.:
Lieferung an: Familie Berger, Seeweg 7a, 86919 Utting
Angbot Trandell App
Angebotsauftrag
Pos. Menge ME Artikel-Nr. Leistung Einzel-Preis Gesamt
1 1 St. - Bitte Kurztext eingeben... 0,00 0,00
Endbetrag:
Schlusstext
Bankverbindung: Kontonummer BLZ
)"
                                                     "\f");

    document.CreateAuftragPDF();  // over the other one
    EXPECT_EQ(PdfReader::Text(Folder / "PDF/a.pdf"), R"(Eva Lindner
Ahornweg 12
86911 Dießen
Eva Lindner | Ahornweg 12 | 86911 Dießen |
Liegenschaft
Familie Berger Datum:
Seeweg 7a Wartungszyklus:
86919 Utting Abrechnungszyklus:
Belegnummer:
Termin am:
Telefon:
XY Mobil:
Familie Berger
Seeweg 7a
86919 Utting
Auftrag Trandell App
Arbeitsauftrag
Pos. Menge ME Artikel-NR Leistung Einzelpre... Gesamtpre...
Summe Netto:
zuzgl. 19% gesetzl. MwSt.:
Zwischensumme:
Pos. Menge ME Artikel-NR Leistung Einzelpre... Gesamtpre...
Zwischensumme
Summe
Arbeitsbericht
Ort / Datum Ort / Datum
Unterschrift des Auftraggebers Unterschrift des Auftragnehmers
)"
                                                     "\f");
}

TEST_F(SimplePDFTest, WritesWhatTheHeatingLoadNeeds) {
    HouseFacts house;
    house.Raeume.resize(ROOMS_ON_PAGE + 1, {"EG", "Küche", 1, 20, 0.5});
    bool done = false;
    const SimplePDF document("a.pdf", "Heizlast", "Eva Lindner", false);
    const auto write = [&] { document.Create_Heizlast_PDF(house, [&] { done = true; }); };
    EXPECT_THROW(write(), pdfWritingErrorException);  // no project is open
    EXPECT_FALSE(done);

    const auto project = std::make_shared<Projekt>();
    project->Bezeichnung = "Haus Berger";
    DataManager::UserAdresse = std::make_shared<Adresse>();
    for (auto* address : {&project->Projektadresse, &project->Bauherr, &project->Planer, &project->Sachbearbeiter})
        *address = *DataManager::UserAdresse;
    DataManager::Current_Projekt = project;
    write();
    DataManager::Current_Projekt = nullptr;
    DataManager::UserAdresse = nullptr;
    EXPECT_TRUE(done);

    std::istringstream pages(PdfReader::Text(Folder / "PDF/a.pdf"));
    std::string page, titles;
    while (std::getline(pages, page, '\f')) {
        titles += page.substr(0, page.find(' ')) + " ";
        if (titles.find(' ') + 1 < titles.size()) {  // all but the cover
            EXPECT_NE(page.find("Bez.: Haus Berger Seite"), page.npos) << page;
        }
    }
    EXPECT_EQ(titles, "Datum: Projektdaten Projektdaten Gebäudedaten Gebäudezusammenstellung Raumliste Raumliste ");
}

TEST_F(SimplePDFTest, WritesOnlyIntoItsFolder) {
    for (const char* name : {"../a.pdf", "/tmp/a.pdf", "..", ""})
        EXPECT_THROW(SimplePDF(name, "", "", false).CreateAngebotPDF(), pdfWritingErrorException) << name;
    EXPECT_TRUE(!std::filesystem::exists(Folder / "PDF") || std::filesystem::is_empty(Folder / "PDF"));
    EXPECT_FALSE(std::filesystem::exists(Folder / "a.pdf"));
}

}
