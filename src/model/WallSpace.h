#pragma once

#include "base/I18n.h"
#include "model/Wand.h"

class Element;

// Finds free space on a wall for a window, a door or a heater. All code that places, moves or resizes them, or changes
// their walls, uses this class. What stands behind the wall and around its corners is an obstacle too.
class WallSpace {
public:
    // `own` is the element itself, if it already stands on the wall: it is no obstacle, and a door keeps leading into
    // the same room. Radiators never obstruct windows; with GiveWay, they do not obstruct doors either.
    enum class Radiators { Stay, GiveWay };
    WallSpace(const Wand& wall, Brimova_Bauteil kind, const Element* own = nullptr,
              Radiators radiators = Radiators::Stay);

    // The nearest position at which the element does not reach beyond the wall; the middle of the wall if that is
    // too short. Obstacles do not count.
    Decimal NearestInside(const Decimal& along, const Decimal& width) const;
    // Why an element of this width cannot have its middle at `along`; none: it can.
    std::optional<I18n_String> Refusal(const Decimal& along, const Decimal& width) const;
    // The free position that is nearest to `along`; none: there is no space left. With `next`, a wall behind this one,
    // only places between both rooms count.
    std::optional<Decimal> Nearest(const Decimal& along, const Decimal& width, const Wand* next = nullptr) const;
    // Moves an element to the nearest free position after its wall has changed. Settle radiators last, as they give
    // way to doors. A heater is never refused, as it may be shorter than shown. A door keeps its second room if there
    // is enough space between both; otherwise it takes the nearest free place, wherever that leads. If there is none,
    // it waits, as long as both walls are long enough: the user may still measure the other room.
    struct Settled {
        std::optional<I18n_String> Refused{};  // why the element cannot stay on its wall
        bool Waits = false;
    };
    static Settled Settle(Element& element);
    static const I18n_String& Outside(Brimova_Bauteil kind);  // message: the element exceeds its wall
    // The greatest width that does not reach beyond the wall at `along`, in metres and whole centimetres.
    Decimal Widest(const Decimal& along) const;

private:
    const Interval& NearestPart(const Decimal& along) const;
    bool IsTaken(const Interval& piece) const;

    Brimova_Bauteil m_kind;
    bool m_inFloor;
    std::vector<Interval> m_parts;  // pieces of the wall between the corners of the rooms on both sides
    std::vector<Interval> m_taken;  // pieces that obstacles take
};
