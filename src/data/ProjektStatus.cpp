#include "data/ProjektStatus.h"

std::shared_ptr<ProjektStatus> ProjektStatus::Of(const Guid& project) {
    if (auto stored = First<ProjektStatus>("Projekt_UUID", project)) return stored;
    auto status = std::make_shared<ProjektStatus>();
    status->Projekt_UUID = project;
    status->Insert();
    return status;
}
