#include "pdf/pdfDocument.h"

#include <algorithm>
#include <cstdio>
#include <ostream>
#include <system_error>

#include "base/DateTime.h"
#include "engine/base/ReplaceFile.h"
#include "engine/base/Utf8.h"
#include "pdf/FileText.h"
#include "pdf/pdfException.h"
#include "pdf/textAdapter.h"

using namespace FileText;

namespace {

// In the order of predefinedFont.
constexpr const char* FONTS[] = {
    "Helvetica",   "Helvetica-Bold", "Helvetica-Oblique", "Helvetica-BoldOblique",
    "Courier",     "Courier-Bold",   "Courier-Oblique",   "Courier-BoldOblique",
    "Times-Roman", "Times-Bold",     "Times-Italic",      "Times-BoldItalic",
};

// The numbers of the objects in the file. Pages come last, each followed by its elements.
constexpr int CATALOG = 1, INFO = 2, OUTLINES = 3, FIRST_FONT = 4, PAGE_TREE = FIRST_FONT + int(std::size(FONTS)),
              FIRST_PAGE = PAGE_TREE + 1;

// Encodes a title or name that readers show outside of the pages: in UTF-16 if it contains more than ASCII.
std::string Shown(std::string_view text) {
    if (std::ranges::none_of(text, [](unsigned char c) { return c >= 0x80; }))
        return "(" + textAdapter::checkText(text) + ")";
    std::string digits = "<FEFF";
    const auto add = [&](char32_t unit) {
        char piece[8];
        std::snprintf(piece, sizeof piece, "%04X", unsigned(unit & 0xFFFF));
        digits += piece;
    };
    while (!text.empty()) {
        char32_t letter = Utf8::TakeLetter(text).value_or(0xFFFD);
        if (letter > 0xFFFF) {
            add(0xD7C0 + (letter >> 10));
            letter = 0xDC00 | (letter & 0x3FF);
        }
        add(letter);
    }
    return digits + ">";
}

std::string PageEntries(const pdfPage& page, int number) {
    std::string fonts, contents;
    for (int i = 0; i < int(std::size(FONTS)); ++i)
        fonts += "/F" + std::to_string(i + 1) + " " + std::to_string(FIRST_FONT + i) + " 0 R ";
    for (std::size_t i = 0; i < page.elements().size(); ++i) contents += std::to_string(++number) + " 0 R ";
    const std::string box = "[0 0 " + std::to_string(page.width) + " " + std::to_string(page.height) + "]";
    return Line("/Type /Page") + Line("/Parent ", PAGE_TREE, " 0 R") + Line("/Resources <</Font <<", fonts, ">>") +
           Line(">>") + Line("/MediaBox ", box) + Line("/CropBox ", box) + Line("/Rotate 0") +
           Line("/ProcSet [/PDF /Text /ImageC]") + (contents.empty() ? "" : Line("/Contents [", contents, "]"));
}

}

std::string pdfDocument::Text() const {
    if (m_pages.empty())
        throw pdfWritingErrorException("Das PDF konnte nicht geschrieben werden");  // readers refuse an empty document

    std::string text = Line("%PDF-1.4"), offsets;
    int number = 0;
    const auto next = [&] {  // stores the offset of the next object and returns its number
        const std::string offset = std::to_string(text.size());
        offsets += Line(std::string(10 - offset.size(), '0'), offset, " 00000 n");
        return ++number;
    };
    text += Object(next(), Line("/Type /Catalog") + Line("/Version /1.4") + Line("/Pages ", PAGE_TREE, " 0 R") +
                               Line("/Outlines ", OUTLINES, " 0 R") +
                               (m_openBookmark ? Line("/PageMode /UseOutlines") : ""));
    text += Object(next(), Line("/Title ", Shown(m_title)) + Line("/Author ", Shown(m_author)) +
                               Line("/Creator (foliaPDF)") +
                               Line("/CreationDate (", DateTime::Now().ToString("%Y%m%d"), ")"));
    text += Object(next(), Line("/Type /Outlines") + Line("/Count 0"));
    for (int i = 0; i < int(std::size(FONTS)); ++i)
        text += Object(next(), Line("/Type /Font") + Line("/Subtype /Type1") + Line("/Name /F", i + 1) +
                                   Line("/BaseFont /", FONTS[i]) + Line("/Encoding /WinAnsiEncoding"));
    std::string pages;
    int page = FIRST_PAGE;
    for (const pdfPage& each : m_pages) {
        pages += std::to_string(page) + " 0 R ";
        page += 1 + int(each.elements().size());
    }
    text += Object(next(), Line("/Type /Pages") + Line("/Count ", m_pages.size()) + Line("/Kids [", pages, "]"));
    for (const pdfPage& each : m_pages) {
        const int id = next();
        text += Object(id, PageEntries(each, id));
        for (const auto& element : each.elements()) text += element->getText(next());
    }

    const std::size_t table = text.size();
    text += Line("xref") + Line("0 ", number + 1) + Line("0000000000 65535 f") + offsets;
    text += Line("trailer") + Line("<<") + Line("/Size ", number + 1) + Line("/Root ", CATALOG, " 0 R") +
            Line("/Info ", INFO, " 0 R") + Line(">>");
    return text += Line("startxref") + Line(table) + "%%EOF";
}

void pdfDocument::createPDF(std::ostream& stream) const {
    if (!(stream << Text() << std::flush)) throw pdfBufferErrorException();
}

void pdfDocument::createPDF(const std::filesystem::path& path) const {
    const std::string text = Text();
    try {
        ReplaceFile(path, text);
    } catch (const std::system_error&) {
        std::throw_with_nested(pdfWritingErrorException("Die Datei konnte nicht geschrieben werden"));
    }
}
