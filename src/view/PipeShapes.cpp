#include "view/PipeShapes.h"

#include <algorithm>

#include "plan/Join.h"
#include "plan/Outline.h"

namespace {

constexpr float RADIUS = 0.035f;                   // half the thickness of a pipe, in metres
constexpr float SUPPLY = 0.1f, APART = 0.1f;       // distances: wall's centre line to supply, supply to return
constexpr float NEAR = 0.25f;                      // greatest distance from a wall of pipes that run along it
constexpr float LYING = 0.15f, ON_FLOOR = 0.065f;  // pipes up to LYING above the floor are drawn at ON_FLOOR
const float STOREY = float(STOREY_HEIGHT), FLOOR = float(FLOOR_HEIGHT);

int StoreyAt(float height) { return int(std::floor((height - FLOOR + LYING) / STOREY)) + 1; }
float LevelOf(int storey) { return float(storey - 1) * STOREY + FLOOR; }

struct Pipe {
    RoomMaterial Kind;
    vec3 Low, High;
    vec3 Flow;  // the direction of the water
};

// The markers of connections: their colours, and the lengths of their edges in metres; 0: not drawn.
constexpr EnumTable<PipeConnection::At, std::pair<RoomMaterial, float>> MARKERS({
    {RoomMaterial::BoilerConnection, 0.3f},
    {RoomMaterial::BoilerConnection, 0},
    {RoomMaterial::HeaterRadiatorConnection, 0.12f},  // deeper than the radiator, to be seen on both sides of it
    {RoomMaterial::HeaterFloorConnection, 0.2f},
    {RoomMaterial::WallCorner, 0.15f},
    {RoomMaterial::WallCorner, 0.15f},
});

// Merges pipes that overlap or continue each other along an axis, as heaters share most of their pipes. Where water
// flows in opposite directions from one point, as up and down at the boiler, the pipes stay apart.
void JoinAlong(int axis, std::vector<Pipe>& pipes) {
    const int a = (axis + 1) % 3, b = (axis + 2) % 3;
    const auto line = [&](const Pipe& pipe) {
        return std::tuple(pipe.Kind, pipe.Low[a], pipe.High[a], pipe.Low[b], pipe.High[b]);
    };
    std::ranges::sort(pipes, {}, [&](const Pipe& pipe) { return std::pair(line(pipe), pipe.Low[axis]); });
    const auto flowApart = [&](const Pipe& one, const Pipe& next) {
        return one.Flow[axis] * next.Flow[axis] < 0 && one.High[axis] - next.Low[axis] < 3 * RADIUS;
    };
    std::vector<Pipe> joined;
    for (const Pipe& pipe : pipes)
        if (!joined.empty() && line(joined.back()) == line(pipe) && pipe.Low[axis] <= joined.back().High[axis] &&
            !flowApart(joined.back(), pipe))
            joined.back().High[axis] = std::max(joined.back().High[axis], pipe.High[axis]);
        else
            joined.push_back(pipe);
    pipes = std::move(joined);
}

}

PipeShapes::PipeShapes(const std::vector<PipeStorey>& storeys, PipePlan plan) : m_plan(std::move(plan)) {
    for (const PipeStorey& storey : storeys) {
        const auto walls = Trace(Join(storey.Rooms).Walls).Walls;
        m_storeys.push_back({storey.Number, {walls.begin(), walls.end()}});
    }
}

vec3 PipeShapes::Inside(vec3 point, float fromWalls, float aside) const {
    const int number = StoreyAt(point.y);
    const float floor = LevelOf(number);
    vec3 inside = point + vec3(aside, 0, aside);
    if (std::abs(point.y - floor) < LYING) inside.y = floor + ON_FLOOR;
    for (const Around& storey : m_storeys) {
        if (storey.Storey != number) continue;
        for (const SeenWall& wall : storey.Walls) {
            const vec2 place = wall.From({point.x, point.z});
            if (place.x < wall.Low - 0.01f || place.x > wall.High + 0.01f || std::abs(place.y) > NEAR) continue;
            (wall.AlongX ? inside.z : inside.x) = wall.Line + fromWalls * wall.InwardSign;
        }
    }
    return inside;
}

std::shared_ptr<Shape> PipeShapes::Draw(std::optional<int> storey) const {
    std::vector<Pipe> pipes;
    // Adds a pipe along the axis. If its ends are at different walls, short pipes along the other axes connect them.
    const auto lay = [&](RoomMaterial kind, int axis, vec3 from, vec3 to) {
        for (const int next : {axis, (axis + 1) % 3, (axis + 2) % 3}) {
            const vec3 start = from;
            from[next] = to[next];
            if (from == start) continue;
            vec3 low = glm::min(start, from) - RADIUS, high = glm::max(start, from) + RADIUS;
            if (storey) {
                low.y = std::max(low.y, LevelOf(*storey));
                high.y = std::min(high.y, LevelOf(*storey + 1));
                if (low.y >= high.y) continue;
            }
            vec3 flow(0);
            flow[next] =
                (to[next] > start[next]) == (kind == RoomMaterial::Supply) ? 1 : -1;  // return: towards the boiler
            pipes.push_back({kind, low, high, flow});
        }
    };
    for (const DoublePipe& pipe : m_plan.Pipes)
        for (const bool back : {false, true}) {
            const RoomMaterial kind = back ? RoomMaterial::Return : RoomMaterial::Supply;
            const float aside = back ? APART : 0;
            const auto inside = [&](vec3 point) { return Inside(point, SUPPLY + aside, aside); };
            const vec3 from = pipe.Start.ToVector3(), to = pipe.Ende.ToVector3();
            if (from.x != to.x || from.z != to.z) {
                lay(kind, from.x != to.x ? 0 : 2, inside(from), inside(to));
                continue;
            }
            // Vertical pipes run from floor to floor. The piece up to a heater is hidden, and so left out.
            const int last = StoreyAt(to.y), step = to.y > from.y ? 1 : -1;
            for (int each = StoreyAt(from.y); each != last; each += step)
                lay(kind, 1, inside({from.x, LevelOf(each), from.z}), inside({from.x, LevelOf(each + step), from.z}));
        }
    for (const int axis : {0, 1, 2}) JoinAlong(axis, pipes);
    for (const PipeConnection& connection : m_plan.Connections) {
        const auto& [kind, size] = MARKERS[connection.Kind];
        const vec3 at = connection.Point.ToVector3();
        const int number = StoreyAt(at.y);
        if (size == 0 || (storey && storey != number)) continue;
        // The marker is in the middle of a heater, or stands on the floor and against the walls of a corner.
        using enum PipeConnection::At;
        const bool atHeater = connection.Kind == HeaterRadiator || connection.Kind == HeaterFloor;
        vec3 middle = atHeater ? at : Inside(at, float(HALF_WALL_THICKNESS) + size / 2);
        middle.y = std::max(middle.y, LevelOf(number) + size / 2);
        pipes.push_back({kind, middle - size / 2, middle + size / 2, vec3(0)});
    }
    ShapeBuilder builder;
    for (const Pipe& pipe : pipes) builder.AddBox(pipe.Kind, pipe.Low, pipe.High);
    std::shared_ptr<Shape> shape = builder.Build();
    for (std::size_t i = 0; i < shape->Vertices.size(); ++i) {  // all boxes have the same number of vertices
        const Pipe& pipe = pipes[i * pipes.size() / shape->Vertices.size()];
        shape->TexCoords[i] = {glm::dot(shape->Vertices[i], pipe.Flow), 0};
    }
    return shape;
}
