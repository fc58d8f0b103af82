#pragma once

#include <algorithm>
#include <list>
#include <optional>

#include "base/I18n.h"
#include "data/Transaction.h"

// Something that the user has done, and the storey to which it belongs.
struct Aktion {
    int Storey;
    Changes Done;
    Changes PutRight{};  // once a step of another storey was taken back: it goes back first
};

// The steps that the user can take back, of one storey or, without a number, of all. They live until the house is
// closed.
class UndoManager {
public:
    void AddAktion(Aktion step) { m_steps.push_back(std::move(step)); }
    bool HasUndoAktion(std::optional<int> storey) const { return std::ranges::any_of(m_steps, Of(storey)); }
    Aktion* Newest(std::optional<int> storey);  // or none
    // The newest one of another storey that has gone on with what this one has changed: it goes back first. Or none.
    const Aktion* GoesBefore(const Aktion& step) const;
    void Remove(const Aktion& step);
    std::vector<std::string> HeizkreiseToLose(int storey) const;  // that only its steps can bring back
    void Forget(int storey) { std::erase_if(m_steps, Of(storey)); }
    void ClearStack() { m_steps.clear(); }

private:
    static std::function<bool(const Aktion&)> Of(std::optional<int> storey) {
        return [storey](const Aktion& step) { return !storey || step.Storey == storey; };
    }

    std::list<Aktion> m_steps;  // in order
};

// Names for the user what comes back, goes or changes when a step is taken back.
class WhatWentBack {
public:
    explicit WhatWentBack(const Changes& step);  // before
    I18n_String Text() const;                    // after

private:
    struct Touched {
        std::shared_ptr<Record> Who;
        bool HadRow;
    };
    std::string Names(bool there) const;

    std::vector<Touched> m_all;
};
