#pragma once

#include <algorithm>
#include <list>
#include <optional>

#include "base/I18n.h"
#include "data/Transaction.h"

// An undo step: what one action of the user has changed, and the storey to which it belongs.
struct Aktion {
    int Storey;
    Changes Done;
    Changes PutRight{};  // repairs made after a later step was undone; taken back before `Done`
};

// The undo steps of the open house, kept until it is closed. An empty storey number means all storeys.
class UndoManager {
public:
    void AddAktion(Aktion step) { m_steps.push_back(std::move(step)); }
    bool HasUndoAktion(std::optional<int> storey) const { return std::ranges::any_of(m_steps, Of(storey)); }
    Aktion* Newest(std::optional<int> storey);  // null if there is none
    // The newest later step that builds on the changes of `step`, and so must be undone first; null if there is none.
    const Aktion* FindBlockingStep(const Aktion& step) const;
    void Remove(const Aktion& step);
    void Forget(int storey) { std::erase_if(m_steps, Of(storey)); }
    void ClearStack() { m_steps.clear(); }

private:
    static std::function<bool(const Aktion&)> Of(std::optional<int> storey) {
        return [storey](const Aktion& step) { return !storey || step.Storey == storey; };
    }

    std::list<Aktion> m_steps;  // the oldest first
};

// Describes to the user what an undo has restored, removed or changed.
class UndoSummary {
public:
    explicit UndoSummary(const Changes& step);  // must be constructed before the undo
    I18n_String Text() const;                   // must be called after the undo

private:
    struct Touched {
        std::shared_ptr<Record> Who;
        bool HadRow;
    };
    std::string Names(bool there) const;

    std::vector<Touched> m_all;
};
