#pragma once

#include <map>
#include <optional>
#include <vector>

#include "data/Transaction.h"
#include "model/Angrenzung.h"

// Something that the user has done, and what lay behind the walls before: a value that is entered changes none.
struct Aktion {
    Changes Done;
    std::optional<Angrenzungen> Adjoining;
};

// The steps that the user can take back, for each storey. They live until the house is closed.
class UndoManager {
public:
    void AddAktion(Aktion step, int storey) { m_steps[storey].push_back(std::move(step)); }
    bool HasUndoAktion(int storey) const { return m_steps.contains(storey); }
    std::optional<Aktion> Take(int storey);  // the newest one
    void Forget(int storey) { m_steps.erase(storey); }
    void ClearStack() { m_steps.clear(); }

private:
    std::map<int, std::vector<Aktion>> m_steps;  // none is empty
};
