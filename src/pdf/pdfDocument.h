#pragma once

#include <filesystem>
#include <iosfwd>
#include <list>

#include "pdf/pdfPage.h"

// A document, written as PDF 1.4 with the fonts that every reader has:
//
//     pdfDocument document("Angebot", "Eva Lindner", false);
//     document.addPage().addText("Datum:", 50, 800, predefinedFont::csHelvetica, 12);
//     document.createPDF("Angebot.pdf");
class pdfDocument {
public:
    // With `openBookmark`, readers begin with their list of contents open.
    pdfDocument(std::string title, std::string author, bool openBookmark)
        : m_title(std::move(title)), m_author(std::move(author)), m_openBookmark(openBookmark) {}

    pdfPage& addPage() { return m_pages.emplace_back(); }

    // As often as wanted. Throws a pdfException; a file that was there before then stays as it was.
    void createPDF(const std::filesystem::path& path) const;
    void createPDF(std::ostream& stream) const;

private:
    std::string Text() const;

    std::string m_title, m_author;
    bool m_openBookmark;
    std::list<pdfPage> m_pages;
};
