#pragma once

#include "base/I18n.h"
#include "model/Wand.h"

class Element;

// Where something of a kind has room on a wall: the one rule for placing and moving it, for the assistant, for new
// widths, and for walls that get shorter. What stands behind the wall and around its corners counts too.
class WallSpace {
public:
    // `own` stands there already: it is not in its own way, and stays before the room that is behind it, or outdoors.
    WallSpace(const Wand& wall, Brimova_Bauteil kind, const Element* own = nullptr);

    // The place, moved in from beyond an end of the wall; the middle of one that is too short.
    Decimal Inwards(const Decimal& along, const Decimal& width) const;
    // Why something so wide cannot stand with its middle there; none: it can.
    std::optional<I18n_String> Refusal(const Decimal& along, const Decimal& width) const;
    // The same as far as something else stands there.
    std::optional<I18n_String> Conflict(const Decimal& along, const Decimal& width) const;
    // The place nearest to that one where it can, before the same room; none: there is no space left.
    std::optional<Decimal> Nearest(const Decimal& along, const Decimal& width) const;
    // Puts something where its room has space for it, nearest to the point. False: there is none, and it stays.
    static bool Settle(Element& element, const Vector3d& point);
    // Whether the wall there is long enough for it, with whatever else stands on it.
    bool Holds(const Decimal& along, const Decimal& width) const;
    // Where on a wall it can be at all, between the corners.
    static Stretch On(const Wand& wall, Brimova_Bauteil kind);
    static const I18n_String& Outside(Brimova_Bauteil kind);  // what the user is told where it is not
    // How wide it can be there, as far as the wall goes, in whole centimetres.
    Decimal Widest(const Decimal& along) const;

private:
    const Stretch& At(const Decimal& along) const;
    // The same for something so wide. Where both rooms see a wall that is long enough, all counts that its own room
    // sees: measured rooms do not lie exactly back to back, and an inward corner takes some of a wall.
    Stretch For(const Decimal& width, const Decimal& along) const;

    Brimova_Bauteil m_kind;
    bool m_inFloor;
    std::vector<Stretch> m_seen;   // of the wall, first from its own room, then from those behind it
    std::vector<Stretch> m_parts;  // of the wall, between the corners on both of its sides
    std::vector<Stretch> m_taken;  // in this order
};
