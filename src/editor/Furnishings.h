#pragma once

#include <optional>
#include <vector>

#include "base/I18n.h"
#include "model/Element.h"

// What stands on the walls of rooms that change, and of those beside them. Where a wall now ends it steps aside, before
// the same room. Made before the change:
//
//     const Furnishings furnishings(storey, plan);
//     storey.SetPlan(plan);
//     furnishings.Keep();
class Furnishings {
public:
    Furnishings(const Geschoss& storey, const std::vector<PlanRoom>& next);

    // A typed length may cost nothing: it is refused else.
    void Keep() const;
    // Drawing opens walls: what is wider than the rest of its wall goes. Where two things would be left in one place,
    // it is refused.
    void Follow() const;
    // What the user has to know, a sentence each: all that has gone or moved, and what is not as it should be.
    std::vector<I18n_String> News() const;

private:
    struct State {
        Ref<Element> Who;
        Brimova_Bauteil Kind;
        Ref<Wand> Where;
        WandAusrichtung Side;
        Decimal Line, Along;
        bool Fits;                            // its wall is long enough
        bool Held;                            // and so is what the rooms behind leave of that
        std::optional<I18n_String> Refusal;   // why it could not be placed there
        std::optional<I18n_String> Conflict;  // the same, for what stands in its place
        std::optional<Decimal> Free;          // the nearest place for it
    };
    static State StateOf(Element& element);
    static bool Stands(const State& before, const State& now);
    static std::optional<I18n_String> StepAside(const State& before, const State& now);

    const Geschoss& m_storey;
    std::vector<State> m_all;
};
