#pragma once

#include <unordered_map>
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
};

// Lets it follow the rooms of a storey: remembers before a change what the plan says, and sets what the plan then says
// otherwise. What the user has chosen himself stays, unless the plan leaves no choice. Windows and doors get the wall
// of the room that is now behind them.
//
//     const Angrenzungen before(storey);
//     ...
//     before.Follow();
class Angrenzungen {
public:
    // After a room's heating was switched on or off: as if it were not yet.
    explicit Angrenzungen(const Geschoss& storey, const Raum* switched = nullptr);
    void Follow() const;

    // What an opening gets from the start, with the walls of other rooms behind its own.
    static Angrenzung Of(const Oeffnung& opening, const std::vector<Wand*>& behind, const Raum* switched = nullptr);

private:
    const Geschoss& m_storey;
    std::unordered_map<Guid, Angrenzung> m_before;
};
