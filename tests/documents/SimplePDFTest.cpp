#include "documents/SimplePDF.h"

#include "base/Guid.h"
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

TEST_F(SimplePDFTest, WritesOnlyIntoItsFolder) {
    for (const char* name : {"../a.pdf", "/tmp/a.pdf", "..", ""})
        EXPECT_THROW(SimplePDF(name, "", "", false).CreateAngebotPDF(), pdfWritingErrorException) << name;
    EXPECT_TRUE(!std::filesystem::exists(Folder / "PDF") || std::filesystem::is_empty(Folder / "PDF"));
    EXPECT_FALSE(std::filesystem::exists(Folder / "a.pdf"));
}

}
