#include "driver/Reports.h"

#include <algorithm>
#include <stdexcept>

#include "data/Adresse.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "documents/ProjectPages.h"
#include "documents/SimplePDF.h"
#include "energy/TavunCalc.h"
#include "pdf/pdfDocument.h"

namespace {

Projekt& Project() {
    return DataManager::Current_Projekt ? *DataManager::Current_Projekt
                                        : throw std::runtime_error("no project is open");
}

// The pages about the project, which no document of the app contains yet.
void WriteProjectPages(const std::filesystem::path& file) {
    pdfDocument document("Projektdaten", "Brimova", false);
    for (const auto draw : {DrawProjektdaten_1, DrawProjektdaten_2}) {
        PageLayout page(document.addPage());
        draw(page, Project());
    }
    document.createPDF(file);
}

}

void PrintCalculation(std::ostream& out) { TavunCalc::Calc(*Energiehaus::Open(Project()), out); }

void WriteDocument(std::string_view kind, const std::filesystem::path& file) {
    if (kind == "Projektdaten") return WriteProjectPages(file);
    static constexpr std::pair<std::string_view, void (*)(const SimplePDF&, Projekt&)> KINDS[] = {
        {"Angebot", [](const SimplePDF& document, Projekt& project) { document.CreateAngebotPDF(project); }},
        {"Auftrag", [](const SimplePDF& document, Projekt& project) { document.CreateAuftragPDF(project); }}};
    const auto known = std::ranges::find(KINDS, kind, [](const auto& pair) { return pair.first; });
    if (known == std::end(KINDS)) throw std::runtime_error("documents are Angebot, Auftrag and Projektdaten");
    const SimplePDF document(file.filename(), std::string(kind) + " " + *Project().Bezeichnung, "Brimova", false);
    known->second(document, Project());
    std::filesystem::copy_file(document.Path(), file, std::filesystem::copy_options::overwrite_existing);
    std::filesystem::remove(document.Path());
}
