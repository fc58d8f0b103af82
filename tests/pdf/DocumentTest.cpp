#include "pdf/pdfDocument.h"

#include <sstream>

#include "base/DateTime.h"
#include "pdf/pdfException.h"
#include "support/PdfReader.h"
#include "support/TemporaryFolder.h"

namespace {

using enum predefinedColor;
using enum predefinedFont;

// The objects of a PDF file, found by its cross-reference table as in any reader, with \n as line ends. Element 0 is
// the header, the last one the trailer.
std::vector<std::string> Objects(const pdfDocument& document) {
    std::ostringstream stream;
    document.createPDF(stream);
    const std::string file = stream.str();
    const std::size_t table = std::stoul(file.substr(file.rfind("startxref\r\n") + 11));
    EXPECT_EQ(file.substr(table, 6), "xref\r\n");
    const int count = std::stoi(file.substr(table + 8));
    const std::size_t entries = file.find("\r\n", table + 6) + 2;

    std::vector<std::string> objects{file.substr(0, 10)};
    for (int i = 1; i < count; ++i) {
        const std::size_t begin = std::stoul(file.substr(entries + 20 * i, 10));
        std::string object = file.substr(begin, file.find("endobj\r\n", begin) + 8 - begin);
        EXPECT_EQ(std::stoi(object), i);
        for (std::size_t end; (end = object.find("\r\n")) != object.npos;) object.erase(end, 1);
        objects.push_back(object);
    }
    objects.push_back(file.substr(entries + 20 * count));
    return objects;
}

// The drawing operators of an element, with | as line ends. Also checks the PDF object around them.
std::string Content(const pdfElement& element) {
    const std::string object = element.getText(7);
    const std::size_t begin = object.find("stream\r\n") + 8, end = object.rfind("\r\nendstream\r\nendobj\r\n");
    std::string stream = object.substr(begin, end - begin);
    const bool digits = object.find("/Filter [/ASCIIHexDecode]\r\n") != object.npos;
    EXPECT_EQ(object.substr(0, begin), std::string("7 0 obj\r\n<<\r\n") +
                                           (digits ? "/Filter [/ASCIIHexDecode]\r\n" : "") + "/Length " +
                                           std::to_string(stream.size()) + "\r\n>>\r\nstream\r\n");
    if (digits) {
        EXPECT_EQ(stream.back(), '>');
        std::string text;
        for (std::size_t i = 0; i + 1 < stream.size(); i += 2)
            text += char(std::stoi(stream.substr(i, 2), nullptr, 16));
        stream = text;
    }
    for (std::size_t end; (end = stream.find("\r\n")) != stream.npos;) stream.replace(end, 2, "|");
    return stream;
}

TEST(PdfDocument, IsMadeOfNumberedObjects) {
    pdfDocument document("Größe 🏠", "Lindner (\\)", false);
    document.addPage().addText("Datum:", 50, 800, csHelvetica, 12, csBlack);
    document.addPage().addText("2", 50, 800, csHelvetica, 12);
    const auto objects = Objects(document);
    ASSERT_EQ(objects.size(), 22u);
    EXPECT_EQ(objects[0], "%PDF-1.4\r\n");
    EXPECT_EQ(objects[1], "1 0 obj\n<<\n/Type /Catalog\n/Version /1.4\n/Pages 16 0 R\n/Outlines 3 0 R\n>>\nendobj\n");
    EXPECT_EQ(objects[2],
              "2 0 obj\n<<\n/Title <FEFF0047007200F600DF00650020D83CDFE0>\n/Author (Lindner \\(\\\\\\))\n/Creator "
              "(foliaPDF)\n"
              "/CreationDate (" +
                  DateTime::Now().ToString("%Y%m%d") + ")\n>>\nendobj\n");
    EXPECT_EQ(objects[3], "3 0 obj\n<<\n/Type /Outlines\n/Count 0\n>>\nendobj\n");
    EXPECT_EQ(objects[14],
              "14 0 obj\n<<\n/Type /Font\n/Subtype /Type1\n/Name /F11\n/BaseFont /Times-Italic\n"
              "/Encoding /WinAnsiEncoding\n>>\nendobj\n");
    EXPECT_EQ(objects[16], "16 0 obj\n<<\n/Type /Pages\n/Count 2\n/Kids [17 0 R 19 0 R ]\n>>\nendobj\n");
    EXPECT_EQ(objects[17],
              "17 0 obj\n<<\n/Type /Page\n/Parent 16 0 R\n/Resources <</Font <</F1 4 0 R /F2 5 0 R "
              "/F3 6 0 R /F4 7 0 R /F5 8 0 R /F6 9 0 R /F7 10 0 R /F8 11 0 R /F9 12 0 R /F10 13 0 R "
              "/F11 14 0 R /F12 15 0 R >>\n>>\n/MediaBox [0 0 595 842]\n/CropBox [0 0 595 842]\n"
              "/Rotate 0\n/ProcSet [/PDF /Text /ImageC]\n/Contents [18 0 R ]\n>>\nendobj\n");
    EXPECT_NE(objects[18].find("/Length 115\n"), std::string::npos);
    EXPECT_TRUE(objects[21].starts_with("trailer\r\n<<\r\n/Size 21\r\n/Root 1 0 R\r\n/Info 2 0 R\r\n>>\r\n"))
        << objects[21];
    EXPECT_TRUE(objects[21].ends_with("\r\n%%EOF"));

    pdfDocument empty("", "", true);
    empty.addPage();
    EXPECT_NE(Objects(empty)[1].find("/PageMode /UseOutlines\n"), std::string::npos);
    EXPECT_EQ(Objects(empty)[17].find("/Contents"), std::string::npos);
}

TEST(PdfDocument, DrawsElements) {
    pdfPage page;
    EXPECT_EQ(Content(page.addText("a\\(ä€)", 50, 800, csTimesBold, 9)),
              "q|BT|/F10 9 Tf|50 800 Td|(a\\\\\\(\xE4\\)) Tj|ET|Q");
    EXPECT_EQ(Content(page.addText("a", 1, 2, csCourier, 9, csLightPurple)),
              "q|BT|/F5 9 Tf|.75 .45 .95 rg|1 2 Td|(a) Tj|ET|Q");
    auto& upright = page.addText("a", 50, 800, csCourier, 9);
    upright.transform = mat4(0.00001, 1, 0, 0, -1, 0, 0, 0, 0, 0, 1, 0, 0.5, 0, 0, 1);
    EXPECT_EQ(Content(upright), "q|BT|/F5 9 Tf|0.00001 1 -1 0 50.5 800 Tm|(a) Tj|ET|Q");

    auto& paragraph = page.addParagraph({{"a", 12}}, 50, 400, csHelvetica, 10, csDarkGray);
    paragraph.content.push_back({"(b)", 0, 70});
    paragraph.content.push_back({"c", -3, -4});
    EXPECT_EQ(Content(paragraph),
              "q|BT|/F1 10 Tf|.25 .25 .25 rg|50 400 Td|14 TL|0 -12 Td|(a) Tj|-0 0 Td|"
              "70 -0 Td|(\\(b\\)) Tj|-70 0 Td|-4 3 Td|(c) Tj|4 0 Td|ET|Q|");

    EXPECT_EQ(Content(page.drawLine(1, 2, 3, 4)), "q|1 w||1 2 m|3 4 l|S|Q|");
    auto& line = page.drawLine(1, 2, 3, 4, csCyan, 5);
    line.lineStyle.style = predefinedLineStyle::csOutlined;
    EXPECT_EQ(Content(line), "0 .5 1 RG|q|5 w|[4 4] 0 d||1 2 m|3 4 l|S|Q|");
    EXPECT_EQ(Content(page.drawRectangle(50, 480, 565, 400, csLightGray, csWhite, 2)),
              "q|.75 .75 .75 RG|1 1 1 rg|2 w||50 480 515 -80 re|B|Q|");
    EXPECT_EQ(Content(page.drawRectangle(0, 0, 1, 1, csNoColor, csNoColor)), "q|1 w||0 0 1 1 re|B|Q|");
}

TEST(PdfDocument, DrawsTables) {
    using enum predefinedAlignment;
    pdfTable table;
    table.tableHeaderStyle.fontSize = 12;
    table.alternateRowStyle = {csCourier, 20, csRed, csYellow};
    table.borderSize = 2;
    table.tableHeader.addColumn({"Pos.", csLeft, 40});
    table.tableHeader.addColumn({"Preis €", csRight, 60});
    table.tableHeader.addColumn({"", csCenter, 25});
    for (const char* text : {"1", "2", "3"}) {
        pdfTableRow row = table.createRow();
        for (int i = 0; i < row.columnsCount(); ++i) row[i].columnValue = text;
        table.addRow(row);
        EXPECT_THROW(row[3], pdfBadColumnIndexException);
        EXPECT_THROW(row[-1], pdfBadColumnIndexException);
    }
    pdfPage page;
    page.addTable(table, 100, 500);
    table[0][0].columnValue = "too late";

    std::string drawn;
    for (const auto& element : page.elements()) {
        const std::string content = Content(*element);
        if (const auto* text = dynamic_cast<const textElement*>(element.get()))
            drawn += std::to_string(text->_coordX) + " " + std::to_string(text->_coordY) + " " + text->content + "\n";
        else
            drawn += content.substr(content.find("w||") + 3) + "\n";
    }
    EXPECT_EQ(drawn,
              "100 500 133 -22 re|B|Q|\n"
              "105 483 Pos.\n142 500 m|142 478 l|S|Q|\n"
              "168 483 Pre...\n204 500 m|204 478 l|S|Q|\n"
              "216 483 \n"
              "100 478 133 -20 re|B|Q|\n"
              "105 463 1\n142 478 m|142 458 l|S|Q|\n191 463 1\n204 478 m|204 458 l|S|Q|\n213 463 1\n"
              "100 458 133 -20 re|B|Q|\n"
              "105 443 2\n142 458 m|142 438 l|S|Q|\n185 443 2\n204 458 m|204 438 l|S|Q|\n210 443 2\n"
              "100 438 133 -20 re|B|Q|\n"
              "105 423 3\n142 438 m|142 418 l|S|Q|\n191 423 3\n204 438 m|204 418 l|S|Q|\n213 423 3\n");
}

TEST(PdfDocument, CanBeReadByOtherPrograms) {
    const TemporaryFolder folder;
    const auto file = folder / "a.pdf";

    pdfDocument document("Titel", "(", true);
    EXPECT_THROW(document.createPDF(file), pdfWritingErrorException);  // a document needs pages
    EXPECT_TRUE(std::filesystem::is_empty(folder));
    pdfPage& page = document.addPage();
    page.addText("Größe (5 m²)", 50, 700, csTimes, 12, csGreen);
    page.drawRectangle(50, 600, 300, 500, csRed, csLightBlue);
    page.drawLine(50, 450, 300, 450).lineStyle.style = predefinedLineStyle::csOutlinedSmall;
    document.createPDF(file);
    document.addPage().addParagraph({{"links"}, {"rechts", 0, 100}}, 50, 700, csHelvetica, 12);
    document.createPDF(file);
    EXPECT_EQ(PdfReader::Text(file), "Größe (5 m²)\n\flinks rechts\n\f");

    EXPECT_THROW(document.createPDF(folder / "missing/a.pdf"), pdfWritingErrorException);
    EXPECT_THROW(document.createPDF(folder), pdfWritingErrorException);
    std::ostringstream closed;
    closed.setstate(std::ios::badbit);
    EXPECT_THROW(document.createPDF(closed), pdfBufferErrorException);
}

}
