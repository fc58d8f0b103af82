#pragma once

#include <list>
#include <optional>

#include "base/I18n.h"
#include "data/Transaction.h"
#include "model/Angrenzung.h"

class Raum;

// Something that the user has done, the storey to which it belongs, and what lay behind the walls before: a value that
// is entered changes none.
struct Aktion {
    using Length = std::pair<Guid, WandAusrichtung>;  // of a wall, and where its room has grown or shrunk

    int Storey;
    Changes Done;
    std::optional<Angrenzungen> Adjoining;
    Length Typed{};         // or none
    Ref<Raum> Furnished{};  // by the assistant, or none
};

// The steps that the user can take back, of one storey or, without a number, of all. They live until the house is
// closed.
class UndoManager {
public:
    void AddAktion(Aktion step) { m_steps.push_back(std::move(step)); }
    bool HasUndoAktion(std::optional<int> storey) const;
    Aktion* Newest(std::optional<int> storey);                             // or none
    std::vector<const Aktion*> LastOf(const Aktion::Length& typed) const;  // from the newest on, with none in between
    // For one that was taken back; `done` is what that has changed. Later ones get what they kept from going back.
    void Remove(const Aktion& step, const Changes& done);
    void Forget(int storey);  // but what has changed others too belongs to one of them now, as a deleted circuit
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
