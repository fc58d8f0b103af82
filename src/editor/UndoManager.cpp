#include "editor/UndoManager.h"

Changes UndoManager::Take(int storey) {
    const auto steps = m_steps.find(storey);
    if (steps == m_steps.end()) return {};
    Changes newest = std::move(steps->second.back());
    steps->second.pop_back();
    if (steps->second.empty()) m_steps.erase(steps);
    return newest;
}
