#pragma once

#include <unordered_map>

#include "plan/Plan.h"

// Estimates the length of the pipes from the boiler to each heater, and lays the assumed pipes for the 3D view. Each
// storey with heaters has its own: from the boiler to a riser at the nearest corner of its outer walls, from there
// along these walls to the last heater, with a branch to each heater.

// A supply and a return pipe side by side.
struct DoublePipe {
    Vector3d Start, Ende;

    double Length() const { return double(Vector3d::Distance(Start, Ende)); }
    bool operator==(const DoublePipe&) const = default;
};

// A run of connected pipes: one leads from each point to the next.
struct DoublePipeList {
    bool Straight;  // AddPipePoint lays two pipes at a right angle in place of a diagonal one, the first along z
    std::vector<Vector3d> PointList = {};

    void AddPipePoint(const Vector3d& point);
    std::vector<DoublePipe> Pipes() const;
    double DistanceUntilPoint(std::size_t index) const;  // length up to a point of the list; 0 if there is none
    double Distance() const { return DistanceUntilPoint(PointList.size() - 1); }
};

// A point where pipes are connected. The 3D view marks all but `Storey` with a cube at the point, or beside it if floor
// or outer walls are in the way. Size and colour depend on the kind.
struct PipeConnection {
    enum class At { Boiler, Storey, HeaterRadiator, HeaterFloor, WallCornerStart, WallCornerEnd };
    At Kind;
    Vector3d Point;       // y counts from the zero level of the ground floor, FLOOR_HEIGHT below its floor
    double Distance = 0;  // length of the pipes from the boiler, in metres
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
    std::vector<DoublePipe> Pipes;  // those that several storeys share are repeated
    // The ends of the riser of each storey with heaters: `Boiler` where the pipes from the boiler meet it, `Storey`
    // where the pipes of the storey begin.
    std::vector<PipeConnection> Connections;
    std::unordered_map<Guid, float> DistanzZumKessel;  // length of the pipes to each heater, in metres
};
PipePlan VerlegeLeitungen(const std::vector<PipeStorey>& house, const Vector3d& boilerCentre);
