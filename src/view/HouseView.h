#pragma once

#include "view/PlanView.h"

// All storeys in 3D, with pipes, and heaters coloured by their distance to the heat generator. It follows all changes
// of the house by itself. Each kind is on the layer that Seen says: the camera leaves out what the user does not want
// to see.
class HouseView : public Component {
public:
    struct Shown {
        Ref<Haus> House;            // none: nothing
        std::optional<int> Storey;  // none: all of them
        bool Transparent = true;    // walls, floors and ceilings
        Ref<Record> Element;        // chosen
        std::function<RoomLook(const Raum&)> Look;
    };
    // Again whenever something of it has changed, or would be answered differently.
    void Show(const Shown& shown);
};
