#include "plan/WallLines.h"

#include <algorithm>
#include <map>
#include <optional>
#include <tuple>

#include "base/Numbers.h"
#include "plan/Join.h"
#include "plan/Outline.h"

namespace {

// The coordinates are strings with the decimal separator of the system locale. `exact` keeps all decimals; without it,
// they are rounded to single precision.
std::string PointJson(const Vector3d& point, bool exact) {
    std::string json;
    for (const auto& [name, number] : {std::pair('x', &point.x), {'y', &point.y}, {'z', &point.z}}) {
        json += json.empty() ? "{\"" : ",\"";
        json += name;
        json +=
            "\":\"" + Numbers::WithSystemSeparator(exact ? number->ToString() : Numbers::Stored(float(*number))) + '"';
    }
    return json + '}';
}

// A wall, window or door. The desktop software expects the members in exactly this order.
std::string PartJson(double height, std::initializer_list<std::string> points, const std::string& more = "") {
    std::string json = "{\"height\":" + Numbers::Stored(height) + ",\"data3d\":";
    char before = '[';
    for (const std::string& point : points) {
        json += before + point;
        before = ',';
    }
    return json + ']' + more + '}';
}

Vector3d At(const PlanWall& wall, const Decimal& along, const Decimal& across, const Decimal& height) {
    Vector3d point = wall.At(along, across);
    point.y = height;
    return point;
}

// Removes trailing zeros: they depend on how a number was computed, and would show in the texts.
Decimal WithoutTrailingZeros(Decimal number) {
    while (number.Scale() > 0 && number.Round(number.Scale() - 1) == number) number = number.Round(number.Scale() - 1);
    return number;
}

// A section of a wall that becomes a `WallLines`.
struct Piece {
    PlanWall Wall;
    int SortNum;
    Decimal Length;  // length of the whole wall
};

// Where walls overlap on one line, the longest counts; of two equal ones, that of the room above or to the right.
bool CountsMore(const Piece& a, const Piece& b) {
    return a.Length != b.Length ? a.Length > b.Length : a.Wall.FacesUpOrRight() < b.Wall.FacesUpOrRight();
}

// An order of walls that does not depend on the order of the rooms.
bool Precedes(const PlanWall& a, const PlanWall& b) {
    if (a.AlongX() != b.AlongX()) return a.AlongX() < b.AlongX();
    return a.Line != b.Line ? a.Line < b.Line : a.Low < b.Low;
}

// The parts of a wall that remain without the taken sections, except those no longer than a corner.
std::vector<PlanWall> Without(PlanWall wall, std::vector<Interval> taken) {
    std::ranges::sort(taken, {}, &Interval::Low);
    taken.push_back({wall.High, wall.High});
    std::vector<PlanWall> rest;
    for (const Interval& each : taken) {
        const Decimal high = Decimal::Min(each.Low, wall.High);
        if (high - wall.Low > WALL_THICKNESS) {
            rest.push_back(wall);
            rest.back().High = high;
        }
        wall.Low = Decimal::Max(wall.Low, each.High);
    }
    return rest;
}

// The walls between rooms, each once.
std::vector<Piece> InnerWalls(const std::vector<PlanRoom>& rooms, const std::vector<PlanWall>& shell) {
    std::map<std::pair<bool, Decimal>, std::vector<Interval>> outer;
    for (const PlanWall& wall : shell) outer[{wall.AlongX(), wall.Line}].push_back({wall.Low, wall.High});
    std::vector<Piece> pieces;
    for (const PlanRoom& room : rooms)
        for (std::size_t i = 0; i < room.Walls.size(); ++i) {
            const PlanWall& wall = room.Walls[i];
            for (const PlanWall& piece : Without(wall, outer[{wall.AlongX(), wall.Line}]))
                pieces.push_back({piece, int(i), wall.Length()});
        }

    // Merge sections that overlap on one line.
    std::ranges::sort(pieces, Precedes, &Piece::Wall);
    std::vector<Piece> whole;
    for (const Piece& piece : pieces) {
        if (whole.empty() || whole.back().Wall.AlongX() != piece.Wall.AlongX() ||
            whole.back().Wall.Line != piece.Wall.Line || whole.back().Wall.High - piece.Wall.Low <= WALL_THICKNESS) {
            whole.push_back(piece);
            continue;
        }
        Piece& last = whole.back();
        const Decimal low = last.Wall.Low, high = Decimal::Max(last.Wall.High, piece.Wall.High);
        if (CountsMore(piece, last)) last = piece;
        last.Wall.Low = low;
        last.Wall.High = high;
    }

    // Where walls stand back to back, the longest represents both.
    std::ranges::stable_sort(whole, std::greater(),
                             [](const Piece& piece) { return Decimal::Max(piece.Length, piece.Wall.Length()); });
    std::vector<Piece> inner;
    for (const Piece& piece : whole) {
        std::vector<Interval> taken;
        for (const Piece& other : inner)
            if (other.Wall.AlongX() == piece.Wall.AlongX() && (other.Wall.Line - piece.Wall.Line).Abs() <= BACK_TO_BACK)
                taken.push_back({other.Wall.Low, other.Wall.High});
        for (const PlanWall& rest : Without(piece.Wall, taken)) inner.push_back({rest, piece.SortNum, piece.Length});
    }
    std::ranges::sort(inner, Precedes, &Piece::Wall);
    return inner;
}

// Whether two walls are almost on one line and overlap.
bool Overlap(const WallLines& a, const WallLines& b) {
    return a.AlongX() == b.AlongX() && (a.Middle() - b.Middle()).Abs() < WALL_THICKNESS &&
           Common(a.Along(), b.Along()).Length() > 0;
}

// Where walls overlap, the shorter one ends where the longer one begins. It is removed if nothing of it remains.
void RemoveOverlaps(std::vector<WallLines>& lines) {
    for (auto line = lines.begin(); line != lines.end(); ++line)
        for (auto next = line + 1; next != lines.end(); ++next) {
            if (!Overlap(*line, *next)) continue;
            const bool first = line->Along().Length() < next->Along().Length();
            WallLines &shorter = first ? *line : *next, &longer = first ? *next : *line;
            if (Common(shorter.Along(), longer.Along()) == shorter.Along())
                shorter.mainLine1 = shorter.mainLine2 = {};
            else
                shorter.Subtract(longer);
        }
    std::erase_if(lines, [](const WallLines& line) { return line.Along().Length() == 0; });
}

// Joins two lines that continue each other; false if there are none. If an inner and an outer wall are joined, the
// shorter of them gets the wrong kind. So pairs of the same kind come first, inner walls before outer ones, and then
// the pair with the shortest wrong part.
bool JoinTwo(std::vector<WallLines>& lines) {
    std::optional<std::tuple<Decimal, bool, std::size_t, std::size_t>> best;
    for (std::size_t i = 0; i < lines.size(); ++i)
        for (std::size_t j = i + 1; j < lines.size(); ++j) {
            const WallLines &line = lines[i], &next = lines[j];
            const WallLines::Face &a = line.mainLine1, &b = next.mainLine1;
            if (line.AlongX() != next.AlongX() || a.Across != b.Across || a.High < b.Low || b.High < a.Low) continue;
            const bool same = line.isAussenwand == next.isAussenwand;
            const Decimal wrong = same ? 0 : Decimal::Min(line.Along().Length(), next.Along().Length());
            const std::tuple pair(wrong, line.isAussenwand, i, j);
            if (!best || pair < *best) best = pair;
        }
    if (!best) return false;
    const auto& [wrong, isOuter, first, second] = *best;
    WallLines &line = lines[first], &next = lines[second];
    if (line.Along().Length() < next.Along().Length()) std::swap(line, next);
    for (auto face : {&WallLines::mainLine1, &WallLines::mainLine2}) {
        (line.*face).Low = Decimal::Min((line.*face).Low, (next.*face).Low);
        (line.*face).High = Decimal::Max((line.*face).High, (next.*face).High);
    }
    lines.erase(lines.begin() + std::ptrdiff_t(second));
    return true;
}

}

WallLines::WallLines(const PlanWall& wall, int sortNum, bool outer)
    : Ausrichtung(wall.Side), SortNum(sortNum),
      isAussenwand(outer), mainLine1{wall.AlongX() ? wall.Line + HALF_WALL_THICKNESS : wall.Line - HALF_WALL_THICKNESS,
                                     wall.Low, wall.High},
      mainLine2{wall.AlongX() ? wall.Line - HALF_WALL_THICKNESS : wall.Line + HALF_WALL_THICKNESS, wall.Low,
                wall.High} {}

Interval WallLines::Along() const {
    return {Decimal::Min(mainLine1.Low, mainLine2.Low), Decimal::Max(mainLine1.High, mainLine2.High)};
}

std::array<Vector3d, 4> WallLines::Corners() const {
    const PlanWall wall{{}, Ausrichtung};
    const auto end = [&](const Face& face, bool first) {
        return At(wall, first == AlongX() ? face.Low : face.High, face.Across, FLOOR_HEIGHT);
    };
    return {end(mainLine1, true), end(mainLine1, false), end(mainLine2, true), end(mainLine2, false)};
}

std::string WallLines::Json() const {
    const auto corners = Corners();
    return PartJson(double(WALL_HEIGHT),
                    {PointJson(corners[0], true), PointJson(corners[1], true), PointJson(corners[2], true),
                     PointJson(corners[3], true)},
                    ",\"sortNum\":" + std::to_string(SortNum) + ",\"isInside\":" + (isAussenwand ? '0' : '1') +
                        ",\"ausrichtung\":" + std::to_string(int(Ausrichtung)));
}

bool WallLines::IsPointInsideXZArea(const Vector3d& point) const {
    const Interval section = Along();
    const Decimal &along = AlongX() ? point.x : point.z, &across = AlongX() ? point.z : point.x;
    return section.Low <= along && along <= section.High && (across - Middle()).Abs() <= HALF_WALL_THICKNESS;
}

bool WallLines::isPartOf(const WallLines& other) const {
    return this != &other &&
           std::ranges::all_of(Corners(), [&](const Vector3d& corner) { return other.IsPointInsideXZArea(corner); });
}

bool WallLines::isPartlyInsideOf(const WallLines& other) const {
    const auto ends = Corners(), face = other.Corners();
    const auto isOnFace = [&](const Vector3d& end) {
        return face[0].x <= end.x && end.x <= face[1].x && face[1].z <= end.z && end.z <= face[0].z;
    };
    return isOnFace(ends[0]) != isOnFace(ends[1]);
}

void WallLines::Subtract(const WallLines& other) {
    if (!Overlap(*this, other)) return;
    const Interval taken = other.Along();
    for (Face* face : {&mainLine1, &mainLine2}) {
        const bool endsLater = face->High > taken.High;
        if (face->Low < taken.Low && (AlongX() || !endsLater))
            face->High = Decimal::Min(face->High, taken.Low);
        else if (endsLater)
            face->Low = Decimal::Max(face->Low, taken.High);
    }
}

void WallLines::Shorten(const WallLines& outer) {
    if (outer.AlongX() == AlongX()) return;
    const Face& end = outer.AussenLinie();
    for (Face* face : {&mainLine1, &mainLine2}) {
        if (face->Across < end.Low || face->Across > end.High) continue;
        if (face->Low == end.Across) face->Low += WALL_THICKNESS;
        if (face->High == end.Across) face->High -= WALL_THICKNESS;
    }
}

std::vector<WallLines> AnalyzeWalls(const std::vector<PlanRoom>& rooms) {
    const PlanOutline outline = Trace(Join(rooms).Walls);
    std::vector<WallLines> lines;
    std::vector<PlanWall> shell;
    for (std::size_t i = 0, ring = 0; i < outline.Walls.size(); ++i) {
        if (std::ranges::count(outline.Rings, i)) ring = i;
        const PlanWall& wall = outline.Walls[i];
        if (wall.Length() <= 2 * WALL_THICKNESS)
            continue;  // offset of at most one thickness between walls almost on one line
        lines.emplace_back(wall, int(i - ring), true);
        shell.push_back(wall);
    }
    for (const Piece& inner : InnerWalls(rooms, shell)) {
        WallLines line(inner.Wall, inner.SortNum, false);
        for (const WallLines& outer : lines)
            if (outer.isAussenwand) line.Shorten(outer);
        if (line.mainLine1.High - line.mainLine1.Low > WALL_THICKNESS) lines.push_back(line);
    }
    RemoveOverlaps(lines);

    std::size_t rows = 0;
    for (const PlanRoom& room : rooms) rows += room.Walls.size();
    while (lines.size() > rows && JoinTwo(lines)) {
    }
    for (WallLines& line : lines)
        for (WallLines::Face* face : {&line.mainLine1, &line.mainLine2})
            for (Decimal* number : {&face->Across, &face->Low, &face->High}) *number = WithoutTrailingZeros(*number);
    return lines;
}

std::size_t LineOf(const PlanWall& place, const std::vector<WallLines>& lines) {
    std::size_t found = lines.size();
    Decimal nearest = BACK_TO_BACK;
    const Decimal centre = place.Center();
    for (std::size_t i = 0; i < lines.size(); ++i) {
        if (lines[i].AlongX() != place.AlongX()) continue;
        const Interval along = lines[i].Along();
        if (centre < along.Low || centre > along.High) continue;
        const Decimal distance = (lines[i].Middle() - place.Line).Abs();  // last, as it is the most expensive check
        if (distance > nearest) continue;
        found = i;
        nearest = distance;
    }
    return found;
}

std::string FensterJson(const PlanOpening& window, const WallLines& line) {
    PlanWall place = window.Place;
    place.Side = line.Ausrichtung;
    const Decimal &first = place.Forwards() ? place.High : place.Low, &last = place.Forwards() ? place.Low : place.High;
    auto corner = [&](const Decimal& along, const Decimal& across) {
        return PointJson(At(place, along, across, window.Bottom), false);
    };
    return PartJson(double(window.Height),
                    {corner(first, place.Outer()), corner(last, place.Outer()), corner(last, place.Inner()),
                     corner(first, place.Inner())},
                    ",\"fensterPositionsHoehe\":" + Numbers::Stored(double(window.Bottom - FLOOR_HEIGHT)));
}

std::string TuerJson(const PlanOpening& door) {
    const PlanWall& place = door.Place;
    const Decimal &hinge = place.Forwards() ? place.Low : place.High, &end = place.Forwards() ? place.High : place.Low;
    const Decimal open = place.FacesUpOrRight() ? place.Inner() - place.Length() : place.Inner() + place.Length();
    auto corner = [&](const Decimal& along, const Decimal& across, bool exact = true) {
        return PointJson(At(place, along, across, door.Bottom), exact);
    };
    return PartJson(double(door.Height),
                    {corner(hinge, place.Inner()), corner(end, place.Inner()), corner(end, place.Outer()),
                     corner(hinge, place.Outer()), corner(hinge, open, false), corner(hinge, place.Inner())});
}
