#pragma once

#include <filesystem>
#include <string>

class pdfDocument;
class Projekt;

// The printed documents of a project. They are written into the folder PDF of the app's data, over an older one of
// the same name; what goes wrong there is a pdfException.
//
//     SimplePDF("Angebot.pdf", "Angebot", "Eva Lindner", false).CreateAngebotPDF(project);
class SimplePDF {
public:
    SimplePDF(std::string fileName, std::string title, std::string author, bool openBookmark)
        : FileName(std::move(fileName)), Title(std::move(title)), Author(std::move(author)),
          m_openBookmark(openBookmark) {}

    std::string FileName, Title, Author;
    std::filesystem::path Path() const;

    // One page each with sample entries and places to fill in by hand.
    void CreateAngebotPDF(const Projekt& project) const;
    void CreateAuftragPDF(const Projekt& project) const;

private:
    pdfDocument NewDocument() const;
    void Write(const pdfDocument& document) const;

    bool m_openBookmark;
};
