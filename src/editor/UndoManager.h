#pragma once

#include <map>
#include <vector>

#include "data/Transaction.h"

// The steps that the user can take back, for each storey. They live until the house is closed.
class UndoManager {
public:
    void AddAktion(Changes changes, int storey) { m_steps[storey].push_back(std::move(changes)); }
    bool HasUndoAktion(int storey) const { return m_steps.contains(storey); }
    Changes Take(int storey);  // the newest one
    void Forget(int storey) { m_steps.erase(storey); }
    void ClearStack() { m_steps.clear(); }

private:
    std::map<int, std::vector<Changes>> m_steps;  // none is empty
};
