#include "view/PlanDrawing.h"

#include <algorithm>
#include <numbers>

#include "view/Pick.h"

namespace {

const float HALF_WALL = float(HALF_WALL_THICKNESS);

// Distances of the two long sides of a heater from the centre line of its wall. A floor heating is drawn farther away,
// as radiators hang at the wall.
std::pair<float, float> Across(const SeenElement& heater) {
    return heater.IsFloorHeating ? std::pair(0.34f, 0.54f) : std::pair(0.12f, 0.32f);
}

// The position of a door's hinges along the wall.
float Hinge(const SeenWall& wall, const SeenElement& door) { return wall.Forwards ? door.Low : door.High; }

// Later materials lie higher, and so cover earlier ones.
vec3 Lying(RoomMaterial material, vec2 point) { return {point.x, 0.01f * float(material), point.y}; }

}

void PlanDrawing::Face(RoomMaterial material, vec2 a, vec2 b, vec2 c, vec2 d) {
    m_builder.Add(material, {0, 1, 0}, Lying(material, a), Lying(material, b), Lying(material, c), Lying(material, d));
}

void PlanDrawing::Fill(RoomMaterial material, vec2 a, vec2 b) { Face(material, a, {a.x, b.y}, b, {b.x, a.y}); }

void PlanDrawing::Line(RoomMaterial material, vec2 from, vec2 to, float units) {
    const vec2 along = glm::normalize(to - from) * (units * m_unit / 2), side(-along.y, along.x);
    Face(material, from - side, from + side, to + side, to - side);
}

void PlanDrawing::AddRoom(const SeenRoom& room, RoomHighlight look, bool symbols, RoomMaterial walls) {
    static constexpr EnumTable<RoomHighlight, RoomMaterial> FLOORS(
        {RoomMaterial::Floor, RoomMaterial::FloorChosen, RoomMaterial::FloorToJoin, RoomMaterial::FloorToDelete});
    const bool loops = symbols && std::ranges::any_of(room.Elements, &SeenElement::IsFloorHeating);
    for (const Area& part : room.Floor) {
        Fill(FLOORS[look], part);
        if (loops) Fill(RoomMaterial::FloorHeating, part);
    }
    for (const SeenWall& wall : room.Walls) AddWall(walls, wall);
    for (const SeenElement& element : room.Elements) {
        const SeenWall& wall = room.Walls[element.Wall];
        if (element.Layer == Seen::Fenster)
            AddWindow(wall, element);
        else if (element.Layer == Seen::Tuer)
            AddDoor(wall, element, symbols && element.InOwnRoom);
        else if (symbols)
            AddHeater(wall, element);
    }
}

void PlanDrawing::AddShadow(const SeenRoom& room) {
    for (const SeenWall& wall : room.Walls) AddWall(RoomMaterial::Shadow, wall);
}

// Walls are at least 4 canvas units thick, so that small plans stay legible.
void PlanDrawing::AddWall(RoomMaterial material, const SeenWall& wall) {
    const float half = std::max(HALF_WALL, 2 * m_unit), more = half - HALF_WALL;
    Fill(material, wall.At(wall.Low - more, -half), wall.At(wall.High + more, half));
}

void PlanDrawing::AddWindow(const SeenWall& wall, const SeenElement& window) {
    const float half = std::max(HALF_WALL, 2 * m_unit), edge = m_unit / 2;
    Fill(RoomMaterial::Opening, wall.At(window.Low + edge, edge - half), wall.At(window.High - edge, half - edge));
    Fill(RoomMaterial::Glazing, wall.At(window.Low, -half / 2), wall.At(window.High, half / 2));
}

void PlanDrawing::AddDoor(const SeenWall& wall, const SeenElement& door, bool leaf) {
    const float half = std::max(HALF_WALL, 2 * m_unit) + m_unit / 4;
    Fill(RoomMaterial::Opening, wall.At(door.Low, -half), wall.At(door.High, half));
    if (!leaf) return;
    const float wide = door.High - door.Low, hinge = Hinge(wall, door);
    const float closed = wall.Forwards ? wide : -wide;
    Line(RoomMaterial::Leaf, wall.At(hinge, 0), wall.At(hinge, wide), 2.5f);
    constexpr int STEPS = 24;
    const auto swing = [&](int step, float radius) {
        const float angle = float(step) / STEPS * std::numbers::pi_v<float> / 2;
        return wall.At(hinge + closed * radius * std::sin(angle), wide * radius * std::cos(angle));
    };
    const float edge = 0.6f * m_unit / wide;
    for (int i = 0; i < STEPS; ++i)
        Face(RoomMaterial::Swing, swing(i, 1 - edge), swing(i, 1 + edge), swing(i + 1, 1 + edge),
             swing(i + 1, 1 - edge));
}

void PlanDrawing::AddHeater(const SeenWall& wall, const SeenElement& heater) {
    constexpr float INSET = 0.03f;
    const auto [from, to] = Across(heater);
    Fill(RoomMaterial::Radiator, wall.At(heater.Low, from), wall.At(heater.High, to));
    const float edge = std::max(0.01f, m_unit / 2), wide = heater.High - heater.Low;
    if (heater.IsFloorHeating) {  // pipes along the wall
        for (const float into : {1 / 3.0f, 2 / 3.0f}) {
            const float middle = glm::mix(from, to, into);
            Fill(RoomMaterial::Rib, wall.At(heater.Low + INSET, middle - edge),
                 wall.At(heater.High - INSET, middle + edge));
        }
    } else {
        for (int i = 1; i < 5; ++i) {
            const float middle = heater.Low + wide * float(i) / 5;
            Fill(RoomMaterial::Rib, wall.At(middle - edge, from + INSET), wall.At(middle + edge, to - INSET));
        }
    }
}

Area PlanDrawing::Symbol(const SeenRoom& room, const SeenElement& element) {
    const SeenWall& wall = room.Walls[element.Wall];
    const auto [from, to] = element.Layer == Seen::Heizung ? Across(element) : std::pair(-HALF_WALL, HALF_WALL);
    return Between(wall.At(element.Low, from), wall.At(element.High, to));
}

Area PlanDrawing::Leaf(const SeenRoom& room, const SeenElement& door) {
    const SeenWall& wall = room.Walls[door.Wall];
    const float hinge = Hinge(wall, door);
    return Between(wall.At(hinge, 0), wall.At(hinge, door.High - door.Low));
}

Area PlanDrawing::Framed(const SeenRoom& room, const SeenElement& element) {
    constexpr float AWAY = 0.1f;
    const Area symbol = Symbol(room, element);
    return {symbol.Low - AWAY, symbol.Size + 2 * AWAY};
}

void PlanDrawing::AddFrame(const SeenRoom& room, const SeenElement& element) {
    const Area frame = Framed(room, element);
    const vec2 low = frame.Low, high = frame.High();
    const float half = 1.5f * m_unit;
    Fill(RoomMaterial::Frame, low - half, {high.x + half, low.y + half});
    Fill(RoomMaterial::Frame, {low.x - half, high.y - half}, high + half);
    Fill(RoomMaterial::Frame, low - half, {low.x + half, high.y + half});
    Fill(RoomMaterial::Frame, {high.x - half, low.y - half}, high + half);
}

void PlanDrawing::AddTiles(const std::vector<PlanRect>& tiles) {
    struct Edge {
        bool alongX;
        Decimal line, low, high;
        auto operator<=>(const Edge&) const = default;
    };
    std::vector<Edge> edges;
    for (const PlanRect& tile : tiles) {
        Fill(RoomMaterial::Tile, AreaOf(tile));
        edges.insert(edges.end(), {{true, tile.Low, tile.Left, tile.Right},
                                   {true, tile.High, tile.Left, tile.Right},
                                   {false, tile.Left, tile.Low, tile.High},
                                   {false, tile.Right, tile.Low, tile.High}});
    }
    // Adjacent tiles have a common edge, which is drawn once.
    std::ranges::sort(edges);
    const Edge* before = nullptr;
    Decimal reached;
    for (const Edge& edge : edges) {
        if (!before || edge.alongX != before->alongX || edge.line != before->line) reached = edge.low;
        before = &edge;
        const Decimal from = Decimal::Max(reached, edge.low);
        if (from >= edge.high) continue;
        reached = edge.high;
        // Dashes of about 8 canvas units with gaps of 6; each line begins and ends with a dash.
        const float low = float(from), length = float(edge.high) - low, line = float(edge.line);
        const float steps = std::max(1.0f, std::round((length / m_unit + 6) / 14)),
                    step = (length + 6 * m_unit) / steps;
        for (int i = 0; i < int(steps); ++i) {
            const float start = low + float(i) * step, end = start + step - 6 * m_unit;
            Line(RoomMaterial::TileEdge, edge.alongX ? vec2(start, line) : vec2(line, start),
                 edge.alongX ? vec2(end, line) : vec2(line, end), 2);
        }
    }
}
