#include "documents/SimplePDF.h"

#include <sstream>

#include "data/Adresse.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "documents/HousePages.h"
#include "engine/device/Paths.h"
#include "model/HouseTest.h"
#include "pdf/pdfException.h"
#include "support/PdfReader.h"
#include "support/TemporaryFolder.h"

namespace {

class SimplePDFTest : public testing::Test {
protected:
    SimplePDFTest() {
        Paths::Open("documents-test", Folder);
        DataManager::UserAdresse = Address("Eva", "Lindner", "Ahornweg", "12", "86911", "Dießen");
        Project->Projektadresse = *m_customer;
    }
    ~SimplePDFTest() override { DataManager::UserAdresse = nullptr; }
    static std::shared_ptr<Adresse> Address(const char* first, const char* last, const char* street, const char* number,
                                            const char* code, const char* town) {
        const auto address = std::make_shared<Adresse>();
        address->Vorname = first;
        address->Nachname = last;
        address->Strasse = street;
        address->Hausnr = number;
        address->Plz = code;
        address->Ort = town;
        return address;
    }

    const TemporaryFolder Folder;
    const std::shared_ptr<Projekt> Project = std::make_shared<Projekt>();

private:
    const std::shared_ptr<Adresse> m_customer = Address("Familie", "Berger", "Seeweg", "7a", "86919", "Utting");
};

TEST_F(SimplePDFTest, WritesOffersAndOrders) {
    SimplePDF document("a.pdf", "Angebot", "Eva Lindner", false);
    document.CreateAngebotPDF(*Project);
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
Angebot Trandell App
Angebotsauftrag
Pos. Menge ME Artikel-Nr. Leistung Einzel-Preis Gesamt
1 1 St. - Bitte Kurztext eingeben... 0,00 0,00
Endbetrag:
Schlusstext
Bankverbindung: Kontonummer BLZ
)"
                                                     "\f");

    document.CreateAuftragPDF(*Project);  // overwrites the offer's file
    EXPECT_EQ(PdfReader::Text(Folder / "PDF/a.pdf"), R"(Eva Lindner
Ahornweg 12
86911 Dießen
Eva Lindner | Ahornweg 12 | 86911 Dießen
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
Pos. Menge ME Artikel-NR Leistung Einzelpreis € Gesamtpreis €
Summe Netto:
zuzgl. 19% gesetzl. MwSt.:
Zwischensumme:
Pos. Menge ME Artikel-NR Leistung Einzelpreis € Gesamtpreis €
Zwischensumme
Summe
Arbeitsbericht
Ort / Datum Ort / Datum
Unterschrift des Auftraggebers Unterschrift des Auftragnehmers
)"
                                                     "\f");
}

TEST_F(SimplePDFTest, WritesIntoItsFolderOnly) {
    std::filesystem::create_directories(Folder / "PDF/b");
    EXPECT_THROW(SimplePDF("b/a.pdf", "", "", false).CreateAngebotPDF(*Project), pdfWritingErrorException);
    EXPECT_FALSE(std::filesystem::exists(Folder / "PDF/b/a.pdf"));
}

TEST_F(HouseTest, DocumentsGetTheFactsOfTheHouse) {
    Draw({"ab"});
    Draw({"a"}, House->AddFloorBrimova(2));
    const HouseFacts facts = HouseFacts::Of(*House);
    EXPECT_EQ(facts.Gebaeudetyp, "freistehendes Ein-/Zweifamilienhaus");
    EXPECT_EQ(facts.Baujahr, 2016);
    EXPECT_EQ(facts.Geschosse, 2);
    EXPECT_EQ(facts.Laenge, 2.2_d);
}

}
