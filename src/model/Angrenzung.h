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
    bool IsSound() const {  // heated or not is only what lies inside
        using enum Bauteil_Angrenzart;
        return (Typ == Bauteil_Angrenztyp::Innen) == (Art == beheizt || Art == unbeheizt);
    }
};

// Lets it follow the rooms of a storey: remembers before a change where the user has chosen otherwise than the plan
// says, and sets the rest to what the plan then says. That choice stays, unless the plan leaves none. Windows and doors
// get the wall of the room that is now behind them.
//
//     const Angrenzungen before(storey);
//     ...
//     before.Follow();
class Angrenzungen {
public:
    // After a room's heating was switched on or off: as if it were not yet.
    explicit Angrenzungen(const Geschoss& storey, const Raum* switched = nullptr)
        : m_storey(storey), m_chosen(ChosenIn(storey, switched)) {}
    void HandOver(const Wand& wall, Wand& heir);  // with its U-value, to the one that takes its place
    void Follow() const;

    // What an opening gets from the start, with the walls of other rooms behind its own.
    static Angrenzung Of(const Oeffnung& opening, const std::vector<Wand*>& behind, const Raum* switched = nullptr);

private:
    static std::unordered_set<Guid> ChosenIn(const Geschoss& storey, const Raum* switched = nullptr);

    const Geschoss& m_storey;
    std::unordered_set<Guid> m_chosen;  // by the user: the plan says otherwise
};
