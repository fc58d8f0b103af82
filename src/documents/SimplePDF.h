#pragma once

#include <filesystem>
#include <string>

class pdfDocument;
class Projekt;

// Creates the printed documents of a project, which no screen offers yet, as files in the folder PDF of the data
// folder. Overwrites an existing file, and throws a pdfException on failure.
//
//     SimplePDF("Angebot.pdf", "Angebot", "Eva Lindner", false).CreateAngebotPDF(project);
class SimplePDF {
public:
    SimplePDF(std::string fileName, std::string title, std::string author, bool openBookmark)
        : FileName(std::move(fileName)), Title(std::move(title)), Author(std::move(author)),
          m_openBookmark(openBookmark) {}

    std::string FileName, Title, Author;
    std::filesystem::path Path() const;

    // Each document is one page with sample entries and fields to be filled in by hand.
    void CreateAngebotPDF(const Projekt& project) const;
    void CreateAuftragPDF(const Projekt& project) const;

private:
    pdfDocument NewDocument() const;
    void Write(const pdfDocument& document) const;

    bool m_openBookmark;
};
