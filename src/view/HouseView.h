#pragma once

#include "view/PipeShapes.h"
#include "view/PlanView.h"
#include "view/WorldLabels.h"

class Camera;
class Light;

// All storeys in 3D, with pipes, and heaters coloured by their distance to the heat generator. It follows all changes
// of the house by itself, while its object is active. Each kind of thing is on the layer that Seen says: the camera
// leaves out what the user does not want to see.
class HouseView : public GenericSingleton<HouseView> {
public:
    struct Shown {
        Ref<Haus> House;            // none: nothing
        std::optional<int> Storey;  // none: all of them
        bool Transparent = true;    // walls, floors and ceilings
        bool Heat = true;           // heaters, and which rooms are heated
        Ref<Record> Element;        // chosen
        std::function<RoomLook(const Raum&)> Look;
    };
    // Again whenever something of it has changed, or would be answered differently.
    void Show(const Shown& shown);
    void MeasureAnew();  // until then the longest way that was seen tells which are long, even if it is gone

    Ref<Object> Labels;  // a rect below all controls, for distances and temperatures

    Picked Meet(const Ray& ray, Layers kinds);  // for Pick

    void OnCreate() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    // A room with its objects.
    struct Body {
        Body(int storey, const Raum& room) : Storey(storey), Room(room) {}

        int Storey;
        SeenRoom Room;
        bool IsOld = false;
        Ref<Object> Whole = nullptr;  // with one below it for each kind of thing
        Ref<Mesh> Floor = nullptr, Ceiling = nullptr, Walls = nullptr, Heaters = nullptr;
    };
    void Forget();
    void Changed(const Changes& changes);
    void HasChanged(int storey, const SeenRoom& room);
    void Read();
    void Build(Body& body, const std::vector<const SeenRoom*>& storey);
    std::optional<Vector3d> BoilerAt() const;
    void LayPipes();
    void Dress();
    void Flow(const Camera& camera);
    void DressPlant(std::vector<WorldLabels::Label>& labels);
    void DressRoom(const Raum& room, const Body& body);
    void DressHeaters(const Body& body, std::vector<WorldLabels::Label>& labels);
    Ref<Mesh> AddMesh(const Ref<Object>& below, int layer, const std::shared_ptr<Shape>& shape);

    Shown m_shown;
    bool m_isOld = true, m_pipesOld = true, m_looksOld = true;
    std::unordered_map<const Raum*, Body> m_bodies;
    struct Place {
        int Storey;
        vec2 Low, High;
    };
    std::vector<Place> m_changed;  // where rooms have changed, gone or come
    std::optional<Vector3d> m_boilerAt;

    std::optional<PipeShapes> m_pipeShapes;       // none without a heat generator
    std::unordered_map<Guid, float> m_distances;  // from each heater to the heat generator
    float m_longest = 0;                          // that was seen
    Ref<Mesh> m_pipes, m_boiler, m_mark;
    double m_touched = 0;  // when the user did something last
    Ref<Light> m_light;
    WorldLabels m_labels;
};
