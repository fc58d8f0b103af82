#pragma once

#include <functional>

#include "model/Raum.h"
#include "view/Pick.h"
#include "view/PlanDrawing.h"

// A storey seen from above, with the one below as its shadow. It follows all changes of the house by itself.
class PlanView : public Component {
public:
    struct Shown {
        Ref<Haus> House;  // none: nothing
        int Storey = 1;
        bool Symbols = false;                       // of doors, heaters and the heat generator
        Ref<Record> Element;                        // chosen: it gets a frame
        std::function<RoomLook(const Raum&)> Look;  // none: all are plain
    };
    // Again whenever something of it has changed, or would be answered differently.
    void Show(const Shown& shown);

    // Where the user can draw, and the rooms that the present gesture has drawn so far.
    void ShowTiles(std::vector<PlanRect> tiles, std::vector<PlanRoom> drawn = {});

    // The middle of the upper side of the chosen element's frame; none without one.
    std::optional<vec3> Hint() const;
};
