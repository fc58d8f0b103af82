#include "editor/UndoManager.h"

std::optional<Aktion> UndoManager::Take(int storey) {
    const auto newest = std::ranges::find(m_steps.rbegin(), m_steps.rend(), storey, &Step::Storey);
    if (newest == m_steps.rend()) return std::nullopt;
    std::optional<Aktion> taken(std::move(newest->What));
    m_steps.erase(std::next(newest).base());
    return taken;
}
