#pragma once

#include <optional>
#include <unordered_map>

#include "plan/Plan.h"

// Estimates the length of the pipes from the boiler to each heater, and lays the assumed pipes for the 3D view. Each
// storey with heaters has its own: from the boiler to a riser at the nearest corner of its outer walls, from there
// along these walls to the last heater, with a branch to each heater.

// A supply and a return pipe side by side.
struct DoublePipe {
    Vector3d Start, Ende;

    double Length() const { return double(Vector3d::Distance(Start, Ende)); }
};

// A run of connected pipes.
class DoublePipeList {
public:
    // `straight` replaces a diagonal pipe by two at a right angle, the first one along z.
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
    Vector3d Position;  // centre of the heater; y counts from the ground floor in all storeys
};
struct PipeStorey {
    int Number = 1;  // 1 is the ground floor; cellars are 0 and below
    std::vector<PlanRoom> Rooms;
    std::vector<PipeHeater> Heaters;  // grouped by room
};

struct PipePlan {
    std::vector<DoublePipe> Pipes;
    std::unordered_map<Guid, float> DistanzZumKessel;  // length of the pipes to each heater, in metres
};
PipePlan VerlegeLeitungen(const std::vector<PipeStorey>& house, const Vector3d& boiler);
