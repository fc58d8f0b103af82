#pragma once

#include <unordered_set>
#include <vector>

#include "base/EnumClasses.h"
#include "base/Guid.h"

class Geschoss;
class Oeffnung;
class Raum;
class Wand;

// What lies behind a wall, a window or a door.
struct Angrenzung {
    Bauteil_Angrenztyp Typ = Bauteil_Angrenztyp::Aussen;
    Bauteil_Angrenzart Art = Bauteil_Angrenzart::Aussenluft;

    bool operator==(const Angrenzung&) const = default;
    // Whether both values fit together: only what lies indoors is heated or unheated.
    bool IsSound() const {
        using enum Bauteil_Angrenzart;
        return (Typ == Bauteil_Angrenztyp::Innen) == (Art == beheizt || Art == unbeheizt);
    }
};

// Updates the Angrenzung of all walls, windows and doors of a storey when its rooms change. Created before the change,
// it remembers the values that the user has chosen: those that differ from the plan. UpdateStorey() keeps them, except
// for an outside wall with rooms behind all of it, and derives all others from the changed plan. It also links windows
// and doors to the wall that is now behind them.
//
//     const Angrenzungen before(storey);
//     ...
//     before.UpdateStorey();
class Angrenzungen {
public:
    // `switched` is a room whose heating has already been switched on or off. It counts with its former state.
    explicit Angrenzungen(const Geschoss& storey, const Raum* switched = nullptr)
        : m_storey(storey), m_chosen(ChosenIn(storey, switched)) {}
    // Copies Angrenzung and U-value of a wall to the wall that takes its place.
    void HandOver(const Wand& wall, Wand& heir);
    void UpdateStorey() const;

    // The Angrenzung of a window or door according to the plan. `facing` has the walls of other rooms that are `Facing`
    // its wall.
    static Angrenzung Of(const Oeffnung& opening, const std::vector<Wand*>& facing, const Raum* switched = nullptr);

private:
    static std::unordered_set<Guid> ChosenIn(const Geschoss& storey, const Raum* switched = nullptr);

    const Geschoss& m_storey;
    std::unordered_set<Guid> m_chosen;  // walls, windows and doors whose values the user has chosen
};
