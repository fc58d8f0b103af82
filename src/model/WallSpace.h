#pragma once

#include "base/I18n.h"
#include "model/Wand.h"

class Element;

// Where something of a kind has room on a wall: the one rule for placing and moving it, for the assistant, for new
// widths, and for walls that get shorter. What stands behind the wall and around its corners counts too.
class WallSpace {
public:
    // `own` stands there already: it is not in its own way, and a door stays between its two rooms. Radiators can step
    // aside for it.
    enum class Radiators { Stay, GiveWay };
    WallSpace(const Wand& wall, Brimova_Bauteil kind, const Element* own = nullptr,
              Radiators radiators = Radiators::Stay);

    // The place, moved in from beyond an end of the wall; the middle of one that is too short.
    Decimal Inwards(const Decimal& along, const Decimal& width) const;
    // Why something so wide cannot stand with its middle there; none: it can.
    std::optional<I18n_String> Refusal(const Decimal& along, const Decimal& width) const;
    // The place nearest to that one where it can; none: there is no space left.
    std::optional<Decimal> Nearest(const Decimal& along, const Decimal& width) const;
    // Puts something there, after the wall has changed. A heater always can stand there: it may be shorter than it is
    // shown. Radiators come last, as they give way to all else. A door waits in the piece that two rooms share, as the
    // other one may still get its length too.
    struct Settled {
        std::optional<I18n_String> Refused{};  // the reason why it cannot stand on its wall
        bool Waits = false;
    };
    static Settled Settle(Element& element);
    static const I18n_String& Outside(Brimova_Bauteil kind);  // what the user is told where it is not
    // How wide it can be there, as far as the wall goes, in whole centimetres.
    Decimal Widest(const Decimal& along) const;

private:
    const Stretch& At(const Decimal& along) const;
    bool IsTaken(const Stretch& piece) const;

    Brimova_Bauteil m_kind;
    bool m_inFloor;
    std::vector<Stretch> m_parts;  // of the wall, between the corners on both of its sides
    std::vector<Stretch> m_taken;
};
