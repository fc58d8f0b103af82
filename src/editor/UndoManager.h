#pragma once

#include <algorithm>
#include <list>
#include <optional>

#include "data/Transaction.h"
#include "model/Angrenzung.h"

// Something that the user has done, and what lay behind the walls before: a value that is entered changes none.
struct Aktion {
    Changes Done;
    std::optional<Angrenzungen> Adjoining;
};

// The steps that the user can take back, each on its storey. They live until the house is closed.
class UndoManager {
public:
    void AddAktion(Aktion step, int storey) { m_steps.push_back({storey, std::move(step)}); }
    bool HasUndoAktion(int storey) const { return std::ranges::count(m_steps, storey, &Step::Storey) > 0; }
    std::optional<int> NewestStorey() const {
        return m_steps.empty() ? std::nullopt : std::optional(m_steps.back().Storey);
    }
    std::optional<Aktion> Take(int storey);  // the newest one there
    void Forget(int storey) {
        std::erase_if(m_steps, [storey](const Step& step) { return step.Storey == storey; });
    }
    void ClearStack() { m_steps.clear(); }

private:
    struct Step {
        int Storey;
        Aktion What;
    };
    std::list<Step> m_steps;  // of all storeys, in order
};
