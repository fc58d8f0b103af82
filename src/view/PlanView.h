#pragma once

#include <unordered_map>

#include "core/GenericSingleton.h"
#include "data/Transaction.h"
#include "model/Raum.h"
#include "view/Pick.h"
#include "view/PlanDrawing.h"

class Camera;
class Mesh;
class Sprite3D;

// A canvas unit in metres, as this camera shows it.
float UnitOf(const Camera& camera);

// A storey seen from above, with the one below as its shadow. It follows all changes of the house by itself, while its
// object is active.
class PlanView : public GenericSingleton<PlanView> {
public:
    struct Shown {
        Ref<Haus> House;  // none: nothing
        int Storey = 1;
        bool Symbols = false;                       // of doors and heaters; then these and windows can be touched
        Ref<Record> Element;                        // chosen: a window, door, heater or wall; it gets a frame
        std::function<RoomLook(const Raum&)> Look;  // none: all are plain
        SlidingElement Sliding = {};
        bool Furnishes = false;  // the user places things on the walls of the chosen room: they are red
    };
    // Again whenever something of it has changed, or would be answered differently.
    void Show(const Shown& shown);
    void ShowBelow(bool shown);  // the storey below; without it for a picture

    // Where the user can draw, and the rooms that the present gesture has drawn so far.
    void ShowTiles(std::vector<PlanRect> tiles, const std::vector<PlanRoom>& drawn = {});
    const std::vector<PlanRect>& Tiles() const { return m_tiles; }

    // What a text in a room, or so many metres beside it, would cross: walls, heaters, the boiler, and doors with the
    // way that they swing.
    std::vector<Area> LinesIn(const Raum& room, float beside);

    std::optional<vec3> Hint() const;  // above the frame of the chosen element

    Picked Meet(const Ray& ray, Layers kinds);  // for Pick

    void OnCreate() override;
    void OnLateFrame() override;

private:
    void Changed(const Changes& changes);
    const SeenRoom& Read(const Raum& room);
    template <class Work>
    void ForRooms(int storey, Work work);
    void Draw();
    RoomLook LookOf(const SeenRoom& room) const;
    std::optional<Area> Boiler() const;  // its symbol, if this storey has it

    Shown m_shown;
    bool m_showsBelow = true;
    std::vector<PlanRect> m_tiles;
    std::vector<SeenRoom> m_drawn;
    std::unordered_map<const Raum*, SeenRoom> m_rooms;  // until they change
    bool m_isOld = true;
    float m_unit = 0;  // of the screen, in metres, as it was drawn for

    Ref<Mesh> m_drawing;
    Ref<Sprite3D> m_boiler;
};
