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

// Size of a canvas unit in metres, at the zoom of the camera.
float UnitOf(const Camera& camera);

// The floor plan of a storey, with the walls of the storey below as a shadow. Follows all changes of the house while
// its object is active.
class PlanView : public GenericSingleton<PlanView> {
public:
    struct Shown {
        Ref<Haus> House;  // null: the plan is empty
        int Storey = 1;
        bool Symbols = false;  // whether to draw door leaves and heaters; only then elements can be picked
        Ref<Record> Element;   // the chosen window, door, heater or wall, which gets a frame
        std::function<RoomHighlight(const Raum&)> Highlight;  // highlighting of a room; empty: none is highlighted
        SlidingElement Sliding = {};
        bool Furnishes = false;  // whether the walls of the chosen room are red, as the user places elements there
    };
    // To be called again when a value has changed, or when `Highlight` would return something else.
    void Show(const Shown& shown);
    void ShowBelow(bool shown);  // whether to draw the storey below; false for the project's preview

    // Shows the tiles on which the user can draw, and the rooms that the current gesture has drawn so far.
    void ShowTiles(std::vector<PlanRect> tiles, const std::vector<PlanRoom>& drawn = {});
    const std::vector<PlanRect>& Tiles() const { return m_tiles; }

    // Areas that texts in the room, and up to `beside` metres around it, should not cover: walls, heaters, the boiler,
    // and doors with the area in which they swing.
    std::vector<Area> LinesIn(Raum& room, float beside);

    std::optional<vec3> Hint();  // middle of the upper edge of the chosen element's frame

    Picked PickNearest(const Ray& ray, Layers kinds);  // hit test, called by `Pick`

    void OnCreate() override;
    void OnLateFrame() override;

private:
    void Changed(const Changes& changes);
    const SeenRoom& Read(Raum& room);
    template <class Work>
    void ForRooms(int storey, Work work);
    void Draw();
    RoomHighlight HighlightOf(const SeenRoom& room) const;
    std::optional<Area> Boiler() const;  // area of the boiler symbol, if the boiler is on this storey

    Shown m_shown;
    bool m_showsBelow = true;
    std::vector<PlanRect> m_tiles;
    std::vector<SeenRoom> m_drawn;
    std::unordered_map<const Raum*, SeenRoom> m_rooms;  // cache; a room is removed when it changes
    bool m_isOld = true;
    float m_unit = 0;  // size of a canvas unit in metres when the plan was drawn

    Ref<Mesh> m_drawing;
    Ref<Sprite3D> m_boiler;
};
