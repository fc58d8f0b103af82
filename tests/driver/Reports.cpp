#include "driver/Reports.h"

#include <algorithm>
#include <stdexcept>

#include "data/Adresse.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "documents/SimplePDF.h"
#include "energy/TavunCalc.h"

namespace {

Projekt& Project() {
    return DataManager::Current_Projekt ? *DataManager::Current_Projekt
                                        : throw std::runtime_error("no project is open");
}

}

void PrintCalculation(std::ostream& out) { TavunCalc::Calc(*Energiehaus::Open(Project()), out); }

void WriteDocument(std::string_view kind, const std::filesystem::path& file) {
    static constexpr std::pair<std::string_view, void (*)(const SimplePDF&, Projekt&)> KINDS[] = {
        {"Angebot", [](const SimplePDF& document, Projekt& project) { document.CreateAngebotPDF(project); }},
        {"Auftrag", [](const SimplePDF& document, Projekt& project) { document.CreateAuftragPDF(project); }}};
    const auto known = std::ranges::find(KINDS, kind, [](const auto& pair) { return pair.first; });
    if (known == std::end(KINDS)) throw std::runtime_error("documents are Angebot and Auftrag");
    const SimplePDF document(file.filename(), std::string(kind) + " " + *Project().Bezeichnung, "Brimova", false);
    known->second(document, Project());
    std::filesystem::copy_file(document.Path(), file, std::filesystem::copy_options::overwrite_existing);
    std::filesystem::remove(document.Path());
}
