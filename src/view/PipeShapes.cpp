#include "view/PipeShapes.h"

#include <algorithm>

#include "plan/Join.h"
#include "plan/Outline.h"

namespace {

constexpr float HALF = 0.035f;                     // of their thickness
constexpr float SUPPLY = 0.1f, APART = 0.1f;       // from the middle of the wall, and from each other
constexpr float NEAR = 0.25f;                      // what is so near to a wall runs along it
constexpr float LYING = 0.15f, ON_FLOOR = 0.065f;  // what is so near to the floor lies on it, right below the heaters
constexpr float INSIDE_HEATER = 1;                 // shorter upright ones end in a heater, which hides them
const float STOREY = float(STOREY_HEIGHT), FLOOR = float(FLOOR_HEIGHT);

int StoreyAt(float height) { return int(std::floor((height - FLOOR + LYING) / STOREY)) + 1; }

struct Pipe {
    Coat Kind;
    vec3 Low, High;
};

// Heaters share most of their way. Pipes that lie on or behind each other in the direction of an axis become one.
void JoinAlong(int axis, std::vector<Pipe>& pipes) {
    const int a = (axis + 1) % 3, b = (axis + 2) % 3;
    const auto line = [&](const Pipe& pipe) {
        return std::tuple(pipe.Kind, pipe.Low[a], pipe.High[a], pipe.Low[b], pipe.High[b]);
    };
    std::ranges::sort(pipes, {}, [&](const Pipe& pipe) { return std::pair(line(pipe), pipe.Low[axis]); });
    std::vector<Pipe> joined;
    for (const Pipe& pipe : pipes)
        if (!joined.empty() && line(joined.back()) == line(pipe) && pipe.Low[axis] <= joined.back().High[axis])
            joined.back().High[axis] = std::max(joined.back().High[axis], pipe.High[axis]);
        else
            joined.push_back(pipe);
    pipes = std::move(joined);
}

}

PipeShapes::PipeShapes(const std::vector<PipeStorey>& storeys, std::vector<DoublePipe> pipes)
    : m_pipes(std::move(pipes)) {
    for (const PipeStorey& storey : storeys) {
        const auto walls = Trace(Join(storey.Rooms).Walls).Walls;
        m_storeys.push_back({storey.Number, {walls.begin(), walls.end()}});
    }
}

vec3 PipeShapes::Inside(vec3 point, bool back) const {
    const int number = StoreyAt(point.y);
    const float floor = float(number - 1) * STOREY + FLOOR, aside = back ? APART : 0;
    vec3 inside = point + vec3(aside, 0, aside);
    if (std::abs(point.y - floor) < LYING) inside.y = floor + ON_FLOOR;
    for (const Around& storey : m_storeys) {
        if (storey.Storey != number) continue;
        for (const SeenWall& wall : storey.Walls) {
            const vec2 place = wall.From({point.x, point.z});
            if (place.x < wall.Low - 0.01f || place.x > wall.High + 0.01f || std::abs(place.y) > NEAR) continue;
            (wall.AlongX ? inside.z : inside.x) = wall.Line + (SUPPLY + aside) * wall.Into;
        }
    }
    return inside;
}

std::shared_ptr<Shape> PipeShapes::Draw(std::optional<int> storey) const {
    std::vector<Pipe> pipes;
    for (const DoublePipe& pipe : m_pipes)
        for (const bool back : {false, true}) {
            vec3 from = Inside(pipe.Start.ToVector3(), back), to = Inside(pipe.Ende.ToVector3(), back);
            const bool upright = pipe.Start.x == pipe.Ende.x && pipe.Start.z == pipe.Ende.z;
            if (upright) to = {from.x, to.y, from.z};  // other storeys may have other walls
            vec3 low = glm::min(from, to) - HALF, high = glm::max(from, to) + HALF;
            if (upright && high.y - low.y < INSIDE_HEATER) continue;
            if (storey) {
                const float floor = float(*storey - 1) * STOREY + FLOOR;
                low.y = std::max(low.y, floor);
                high.y = std::min(high.y, floor + STOREY);
                if (low.y >= high.y) continue;
            }
            pipes.push_back({back ? Coat::Return : Coat::Supply, low, high});
        }
    for (const int axis : {0, 1, 2}) JoinAlong(axis, pipes);
    Pieces pieces;
    for (const Pipe& pipe : pipes) pieces.AddBox(pipe.Kind, pipe.Low, pipe.High);
    return pieces.Take();
}
