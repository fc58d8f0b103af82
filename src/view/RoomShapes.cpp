#include "view/RoomShapes.h"

#include <algorithm>

#include "model/Wand.h"
#include "view/Pick.h"

namespace {

const float HALF = float(HALF_WALL_THICKNESS);
const float BOTTOM = float(FLOOR_HEIGHT), TOP = float(FLOOR_HEIGHT + WALL_HEIGHT);
const float SLAB = float(STOREY_HEIGHT - WALL_HEIGHT);  // thickness of the floor slab

vec3 At(const SeenWall& wall, float along, float into, float height) {
    const vec2 point = wall.At(along, into);
    return {point.x, height, point.y};
}

// Adds a rectangle between two opposite corners. All points, and the normal `front`, are in wall coordinates: along the
// wall, into the room, and height.
void AddSide(ShapeBuilder& builder, RoomMaterial material, const SeenWall& wall, vec3 from, vec3 to, vec3 front) {
    const auto at = [&](vec3 point) { return At(wall, point.x, point.y, point.z); };
    const vec3 turned = at(front) - at(vec3(0));
    // `corner` is next to `from`; the last corner lies opposite to `corner`.
    const vec3 corner = front.z != 0 ? vec3(from.x, to.y, from.z) : vec3(from.x, from.y, to.z);
    builder.Add(material, turned, at(from), at(corner), at(to), at(from + to - corner));
}

void AddLying(ShapeBuilder& builder, RoomMaterial material, const Area& area, float height) {
    const vec2 low = area.Low, high = area.High();
    builder.Add(material, {0, 1, 0}, {low.x, height, low.y}, {low.x, height, high.y}, {high.x, height, high.y},
                {high.x, height, low.y});
}

}

// For each wall, finds the pieces behind which a room lies; a common corner does not count. Measured rooms may leave a
// gap of up to a wall thickness, of which each room fills half. Behind the end of a wall lies the same room again.
std::vector<std::vector<RoomShapes::Piece>> RoomShapes::SharedPieces(const std::vector<const SeenRoom*>& rooms) const {
    const float WIDEST = float(BACK_TO_BACK) + 0.005f;  // with tolerance for rounding errors
    const std::vector<SeenWall>& walls = m_room.Walls;
    std::vector<std::vector<Piece>> shared(walls.size());
    for (const SeenRoom* other : rooms) {
        if (glm::any(glm::greaterThan(other->Low, m_room.High + WIDEST)) ||
            glm::any(glm::greaterThan(m_room.Low, other->High + WIDEST)))
            continue;
        for (std::size_t i = 0; i < walls.size(); ++i)
            for (const SeenWall& wall = walls[i]; const SeenWall& behind : other->Walls) {
                const float apart = (wall.Line - behind.Line) * wall.InwardSign;
                if (behind.AlongX != wall.AlongX || behind.InwardSign == wall.InwardSign || apart < 0 || apart > WIDEST)
                    continue;
                const float from = std::max(wall.Low, behind.Low), to = std::min(wall.High, behind.High);
                if (to - from > 3 * HALF) shared[i].push_back({from, to, -apart / 2, true});
            }
    }
    for (std::vector<Piece>& pieces : shared) std::ranges::sort(pieces, {}, &Piece::From);
    return shared;
}

RoomShapes::RoomShapes(const SeenRoom& room, const std::vector<const SeenRoom*>& rooms) : m_room(room) {
    const std::size_t count = room.Walls.size();
    const std::vector<std::vector<Piece>> shared = SharedPieces(rooms);
    for (std::size_t i = 0; i < count; ++i) {
        const SeenWall& wall = room.Walls[i];
        Band& band = m_bands.emplace_back(Band{&wall});
        vec2 outer;
        for (const int end : {0, 1}) {
            const std::size_t next = (i + (wall.Forwards == (end == 1) ? 1 : count - 1)) % count;
            const SeenWall& corner = room.Walls[next];
            const auto behind = std::ranges::find_if(
                shared[next], [&](const Piece& piece) { return piece.From <= wall.Line && wall.Line <= piece.To; });
            band.Middle[end] = corner.Line;
            band.Inner[end] = corner.Line + corner.InwardSign * HALF;
            outer[end] = corner.Line + corner.InwardSign * (behind == shared[next].end() ? -HALF : behind->Outer);
        }
        // Beside a corner, the wall of the room behind may begin a little later. The short piece in between continues
        // the outer face of the shared piece, but is visible.
        float reached = outer[0];
        for (const Piece& piece : shared[i]) {
            const float from = std::max(piece.From, reached), to = std::min(piece.To, outer[1]);
            if (from > reached)
                band.Pieces.push_back({reached, from, piece.From <= band.Middle[0] ? piece.Outer : -HALF});
            if (to > from) band.Pieces.push_back({from, to, piece.Outer, true});
            reached = std::max(reached, to);
        }
        // The narrow side of the end of a wall has no outer face, but a top.
        if (outer[1] > reached || band.Pieces.empty()) {
            const bool beside = !shared[i].empty() && shared[i].back().To >= band.Middle[1];
            band.Pieces.push_back({reached, outer[1], beside ? shared[i].back().Outer : -HALF});
        }

        for (const SeenElement& element : room.Elements)
            if (element.Wall == i && element.Layer != Seen::Heizung) band.Holes.push_back(&element);
        std::ranges::sort(band.Holes, {}, &SeenElement::Low);
    }
}

std::shared_ptr<Shape> RoomShapes::Walls() const {
    const RoomMaterial material = m_room.Heated ? RoomMaterial::Warm : RoomMaterial::Cold;
    ShapeBuilder builder;
    // Adds one face of a wall, with holes for windows and doors.
    const auto addFace = [&](const Band& band, float from, float to, float into) {
        const vec3 front(0, into > 0 ? 1 : -1, 0);
        const auto add = [&](float low, float high, float bottom, float top) {
            if (high > low && top > bottom)
                AddSide(builder, material, *band.Wall, {low, into, bottom}, {high, into, top}, front);
        };
        for (const SeenElement* hole : band.Holes) {
            const float low = std::max(hole->Low, from), high = std::min(hole->High, to);
            if (high <= low) continue;
            add(from, low, BOTTOM, TOP);
            add(low, high, BOTTOM, hole->Bottom);
            add(low, high, hole->Top, TOP);
            from = high;
        }
        add(from, to, BOTTOM, TOP);
    };
    // Transparent faces are drawn in the order in which they are added, so those farther back come first.
    for (const Band& band : m_bands) addFace(band, band.Inner[0], band.Inner[1], HALF);
    for (const Band& band : m_bands)
        for (const SeenElement* hole : band.Holes) {
            const auto piece =
                std::ranges::find_if(band.Pieces, [&](const Piece& piece) { return hole->Middle() < piece.To; });
            const float outer = piece == band.Pieces.end() ? -HALF : piece->Outer;
            const auto add = [&](vec3 from, vec3 to, vec3 front) {
                AddSide(builder, material, *band.Wall, from, to, front);
            };
            const float low = hole->Low, high = hole->High, bottom = std::max(hole->Bottom, BOTTOM), top = hole->Top;
            add({low, outer, bottom}, {low, HALF, top}, {1, 0, 0});
            add({high, outer, bottom}, {high, HALF, top}, {-1, 0, 0});
            if (bottom > BOTTOM) add({low, outer, bottom}, {high, HALF, bottom}, {0, 0, 1});
            if (top < TOP) add({low, outer, top}, {high, HALF, top}, {0, 0, -1});
        }
    for (const Band& band : m_bands)
        for (const Piece& piece : band.Pieces)
            if (!piece.IsShared) addFace(band, piece.From, piece.To, piece.Outer);
    AddEdges(builder, material, TOP, HALF, &Band::Inner);
    return builder.Build();
}

// Adds a horizontal plate for the whole room, up to the outer faces of its walls.
void RoomShapes::AddPlate(ShapeBuilder& builder, RoomMaterial material, float height) const {
    for (const Area& part : m_room.Floor) AddLying(builder, material, part, height);
    AddEdges(builder, material, height, 0, &Band::Middle);
}

// Adds horizontal faces along the walls, from their outer faces to a line at the distance `into` from the centre line.
// `ends` are the ends of that line at the next walls.
void RoomShapes::AddEdges(ShapeBuilder& builder, RoomMaterial material, float height, float into,
                          vec2 Band::*ends) const {
    for (const Band& band : m_bands)
        for (const Piece& piece : band.Pieces) {
            if (piece.Outer == into) continue;
            const float from = &piece == &band.Pieces.front() ? std::min((band.*ends)[0], piece.To) : piece.From;
            const float to = &piece == &band.Pieces.back() ? std::max((band.*ends)[1], piece.From) : piece.To;
            builder.Add(material, {0, 1, 0}, At(*band.Wall, piece.From, piece.Outer, height),
                        At(*band.Wall, from, into, height), At(*band.Wall, to, into, height),
                        At(*band.Wall, piece.To, piece.Outer, height));
        }
}

std::shared_ptr<Shape> RoomShapes::Floor(RoomMaterial material) const {
    ShapeBuilder builder;
    AddPlate(builder, material, BOTTOM);
    for (const Band& band : m_bands)
        for (const Piece& piece : band.Pieces)
            if (!piece.IsShared)
                AddSide(builder, material, *band.Wall, {piece.From, piece.Outer, BOTTOM - SLAB},
                        {piece.To, piece.Outer, BOTTOM}, {0, -1, 0});
    return builder.Build();
}

std::shared_ptr<Shape> RoomShapes::Ceiling(RoomMaterial material) const {
    ShapeBuilder builder;
    AddPlate(builder, material, TOP + 0.01f);
    return builder.Build();
}

std::shared_ptr<Shape> RoomShapes::Windows() const {
    constexpr float BAR = 0.05f, DEEP = 0.03f;
    ShapeBuilder builder;
    for (const SeenElement& window : m_room.Elements) {
        if (window.Layer != Seen::Fenster || !window.InOwnRoom) continue;
        const SeenWall& wall = m_room.Walls[window.Wall];
        const auto [low, high, bottom, top] = std::tuple(window.Low, window.High, window.Bottom, window.Top);
        for (const float front : {-1.0f, 1.0f})
            AddSide(builder, RoomMaterial::Pane, wall, {low + BAR, 0, bottom + BAR}, {high - BAR, 0, top - BAR},
                    {0, front, 0});
        // Only those sides of the frame are built that the wall does not hide.
        const auto add = [&](vec3 from, vec3 to, vec3 front) {
            AddSide(builder, RoomMaterial::Sash, wall, from, to, front);
        };
        const float foot = bottom + BAR, head = top - BAR;
        const auto post = [&](float from, float to) {
            for (const float side : {-1.0f, 1.0f})
                add({from, side * DEEP, foot}, {to, side * DEEP, head}, {0, side, 0});
            if (from > low) add({from, -DEEP, foot}, {from, DEEP, head}, {-1, 0, 0});
            if (to < high) add({to, -DEEP, foot}, {to, DEEP, head}, {1, 0, 0});
        };
        for (const float side : {-1.0f, 1.0f}) {
            add({low, side * DEEP, bottom}, {high, side * DEEP, foot}, {0, side, 0});
            add({low, side * DEEP, head}, {high, side * DEEP, top}, {0, side, 0});
        }
        add({low + BAR, -DEEP, foot}, {high - BAR, DEEP, foot}, {0, 0, 1});
        post(low, low + BAR);
        post(high - BAR, high);
        const float middle = window.Middle();
        if (high - low > 1.1f) post(middle - BAR / 2, middle + BAR / 2);  // wide windows have two casements
    }
    return builder.Build();
}

std::shared_ptr<Shape> RoomShapes::Doors() const {
    constexpr float DEEP = 0.025f;
    ShapeBuilder builder;
    for (const SeenElement& door : m_room.Elements) {
        if (door.Layer != Seen::Tuer || !door.InOwnRoom) continue;
        // The wall hides the narrow sides of a door, except the top of a door that is as high as the wall.
        const auto add = [&](vec3 from, vec3 to, vec3 front) {
            AddSide(builder, RoomMaterial::Door, m_room.Walls[door.Wall], from, to, front);
        };
        for (const float side : {-1.0f, 1.0f})
            add({door.Low, side * DEEP, door.Bottom}, {door.High, side * DEEP, door.Top}, {0, side, 0});
        if (door.Top >= TOP) add({door.Low, -DEEP, door.Top}, {door.High, DEEP, door.Top}, {0, 0, 1});
    }
    return builder.Build();
}

std::shared_ptr<Shape> RoomShapes::Heaters() const {
    ShapeBuilder builder;
    bool loops = false;
    for (const SeenElement& heater : m_room.Elements) {
        if (heater.Layer != Seen::Heizung) continue;
        const Box box = BoxOf(m_room.Walls[heater.Wall], heater);
        builder.NewPart();
        builder.AddBox(RoomMaterial::Heater, box.Min(), box.Max());
        loops |= heater.IsFloorHeating;
    }
    if (loops)
        for (const Area& part : m_room.Floor) AddLying(builder, RoomMaterial::FloorHeating, part, BOTTOM + 0.01f);
    return builder.Build();
}

Box RoomShapes::BoxOf(const SeenRoom& room) {
    return Box::Between({room.Low.x, BOTTOM, room.Low.y}, {room.High.x, TOP, room.High.y});
}

Box RoomShapes::BoxOf(const SeenWall& wall, const SeenElement& element) {
    const bool heater = element.Layer == Seen::Heizung;
    const vec3 a = At(wall, element.Low, heater ? HALF : -HALF, element.Bottom);
    const vec3 b = At(wall, element.High, heater ? 3 * HALF : HALF, element.Top);
    return Box::Between(glm::min(a, b), glm::max(a, b));
}
