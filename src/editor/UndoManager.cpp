#include "editor/UndoManager.h"

std::optional<Aktion> UndoManager::Take(int storey) {
    const auto steps = m_steps.find(storey);
    if (steps == m_steps.end()) return std::nullopt;
    std::optional<Aktion> newest(std::move(steps->second.back()));
    steps->second.pop_back();
    if (steps->second.empty()) m_steps.erase(steps);
    return newest;
}
