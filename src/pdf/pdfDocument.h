#pragma once

#include <filesystem>
#include <iosfwd>
#include <list>

#include "pdf/pdfPage.h"

// A document that is written as PDF 1.4, with the standard fonts of all readers:
//
//     pdfDocument document("Angebot", "Eva Lindner", false);
//     document.addPage().addText("Datum:", 50, 800, predefinedFont::csHelvetica, 12);
//     document.createPDF("Angebot.pdf");
class pdfDocument {
public:
    // With `openBookmark`, readers open the document with the outline panel visible.
    pdfDocument(std::string title, std::string author, bool openBookmark)
        : m_title(std::move(title)), m_author(std::move(author)), m_openBookmark(openBookmark) {}

    pdfPage& addPage() { return m_pages.emplace_back(); }

    // Writes the document, any number of times. On failure throws a pdfException and leaves an existing file unchanged.
    void createPDF(const std::filesystem::path& path) const;
    void createPDF(std::ostream& stream) const;

private:
    std::string Text() const;

    std::string m_title, m_author;
    bool m_openBookmark;
    std::list<pdfPage> m_pages;
};
