#pragma once

#include "view/PipeShapes.h"
#include "view/PlanView.h"
#include "view/WorldLabels.h"

class Camera;
class Light;

// The house in 3D, with its pipes, and with heaters coloured by their distance from the heat generator. Follows all
// changes of the house while its object is active. Each kind of thing is on a layer (`Seen`), so that the camera
// can leave it out.
class HouseView : public GenericSingleton<HouseView> {
public:
    struct Shown {
        Ref<Haus> House;            // null: nothing is shown
        std::optional<int> Storey;  // empty: all storeys
        bool Transparent = true;    // whether walls, floors and ceilings are transparent
        bool Heat = true;           // whether to show heaters, and to colour heated rooms
        Ref<Record> Element;        // the chosen record
        std::function<RoomHighlight(const Raum&)> Highlight;
    };
    // To be called again when a value has changed, or when `Highlight` would return something else.
    void Show(const Shown& shown);
    void ResetLongestDistance();  // heaters are coloured relative to the longest distance since this call

    Ref<Object> Labels;  // UI area for the labels, behind all controls

    Picked PickNearest(const Ray& ray, Layers kinds);  // hit test, called by `Pick`

    void OnCreate() override;
    void OnDeactivate() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    // The scene objects of a room.
    struct Body {
        Body(int storey, Raum& room) : Storey(storey), Room(room) {}

        int Storey;
        SeenRoom Room;
        bool IsOld = false;
        Ref<Object> Whole = nullptr;  // parent of one object for each kind of thing
        Ref<Mesh> Floor = nullptr, Ceiling = nullptr, Walls = nullptr, Heaters = nullptr;
    };
    void Forget();
    void Changed(const Changes& changes);
    void MarkChanged(int storey, const SeenRoom& room);
    void UpdateRooms();
    void Build(Body& body, const std::vector<const SeenRoom*>& storey);
    std::optional<Vector3d> BoilerAt() const;
    void LayPipes();
    void UpdateAppearance();
    void Flow(const Camera& camera);
    void UpdateBoilerAndPipes(std::vector<WorldLabels::Label>& labels);
    void UpdateRoomAppearance(const Raum& room, const Body& body);
    void UpdateHeaters(const Body& body, std::vector<WorldLabels::Label>& labels);
    Ref<Mesh> AddMesh(const Ref<Object>& below, int layer, const std::shared_ptr<Shape>& shape);

    Shown m_shown;
    bool m_isOld = true, m_pipesOld = true, m_looksOld = true;
    std::unordered_map<const Raum*, Body> m_bodies;
    struct ChangedArea {
        int Storey;
        vec2 Low, High;
    };
    std::vector<ChangedArea> m_changed;  // areas where rooms were changed, deleted or added
    std::optional<Vector3d> m_boilerAt;

    std::optional<PipeShapes> m_pipeShapes;       // empty without a boiler room
    std::unordered_map<Guid, float> m_distances;  // length of the pipes from heat generator to heater, in metres
    float m_longest = 0;                          // longest distance since `ResetLongestDistance`
    Ref<Mesh> m_pipes, m_boiler, m_mark;
    double m_touched = 0;  // time of the last input, in seconds
    Ref<Light> m_light;
    WorldLabels m_labels;
};
