#pragma once

#include <optional>
#include <unordered_map>

#include "plan/Plan.h"

// Estimates how far each heater is from the boiler, and shows the pipes that this assumes. Each storey with heaters has
// its own: from the boiler to a riser at the nearest of its outer walls, up or down, along these walls to the last
// heater, and from there a branch to each heater.

// A supply and a return pipe side by side.
struct DoublePipe {
    Vector3d Start, Ende;

    double Length() const { return double(Vector3d::Distance(Start, Ende)); }
};

// Pipes one after the other.
class DoublePipeList {
public:
    // Straight ones go around a corner where a step leads away in x and z: along z first.
    explicit DoublePipeList(bool straight) : m_straight(straight) {}

    void AddPipePoint(const Vector3d& point);
    double Distance() const { return m_distance; }
    const std::vector<DoublePipe>& Pipes() const { return m_pipes; }

private:
    std::vector<DoublePipe> m_pipes;
    std::optional<Vector3d> m_last;
    double m_distance = 0;
    bool m_straight;
};

struct PipeHeater {
    Guid Id, Room;
    Vector3d Position;  // of its middle, as in 3D
};
struct PipeStorey {
    int Number = 1;  // the ground floor; cellars are 0 and below
    std::vector<PlanRoom> Rooms;
    std::vector<PipeHeater> Heaters;  // room by room
};

struct PipePlan {
    std::vector<DoublePipe> Pipes;
    std::unordered_map<Guid, float> DistanzZumKessel;  // of each heater, in metres
};
PipePlan VerlegeLeitungen(const std::vector<PipeStorey>& house, const Vector3d& boiler);
