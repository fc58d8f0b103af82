#include "plan/WallLines.h"

#include <algorithm>
#include <map>
#include <ranges>

#include "base/Numbers.h"
#include "plan/Join.h"
#include "plan/Outline.h"

namespace {

constexpr double HEIGHT = 2.6;

// A point as texts with the decimal mark of the user: of exact numbers with all their places, of others with as many as
// single precision needs.
std::string Point(const Vector3d& point, bool exact) {
    std::string json;
    for (const auto& [name, number] : {std::pair('x', &point.x), {'y', &point.y}, {'z', &point.z}}) {
        json += json.empty() ? "{\"" : ",\"";
        json += name;
        json += "\":\"" + Numbers::ForUser(exact ? number->ToString() : Numbers::Stored(float(*number))) + '"';
    }
    return json + '}';
}

// The members stand in the order that the desktop expects.
std::string Record(double height, std::initializer_list<std::string> points, const std::string& more = "") {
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

bool Within(const WallLines::Face& face, const WallLines::Face& other) {
    return face.Across == other.Across && other.Low <= face.Low && face.High <= other.High;
}
bool Within(const WallLines& line, const WallLines& other) {
    return Within(line.mainLine1, other.mainLine1) && Within(line.mainLine2, other.mainLine2);
}
bool Same(const WallLines& line, const WallLines& other) {
    return line.mainLine1 == other.mainLine1 && line.mainLine2 == other.mainLine2;
}

// Finds those that lie on one line.
class ByLine {
public:
    explicit ByLine(const std::vector<WallLines>& lines) {
        for (const WallLines& line : lines) m_lines[{line.AlongX(), line.mainLine1.Across}].push_back(&line);
    }
    const std::vector<const WallLines*>& Beside(const WallLines& line) const {
        static const std::vector<const WallLines*> none;
        const auto found = m_lines.find({line.AlongX(), line.mainLine1.Across});
        return found == m_lines.end() ? none : found->second;
    }
    // Whether it lies within a longer one.
    bool Covers(const WallLines& line) const {
        return std::ranges::any_of(Beside(line),
                                   [&](const WallLines* other) { return Within(line, *other) && !Same(line, *other); });
    }

private:
    std::map<std::pair<bool, Decimal>, std::vector<const WallLines*>> m_lines;
};

// The walls around the storey, at which inner ones end.
class Shell {
public:
    explicit Shell(const std::vector<PlanWall>& walls) {
        for (const PlanWall& wall : walls) {
            m_walls[{wall.AlongX(), wall.Line}].push_back(&wall);
            m_faces[{wall.AlongX(), wall.Outer()}].push_back(&wall);
        }
    }

    // Adds what is left of the line: nothing where an outer wall stands in its place, and one that runs into an outer
    // wall from the side ends at its inner face.
    void Trim(const WallLines& line, std::vector<WallLines>& result) const {
        const bool alongX = line.AlongX();
        auto keep = [&](const Decimal& low, const Decimal& high) {
            if (high - low <= THICK) return;  // no more than a corner
            WallLines& piece = result.emplace_back(line);
            for (WallLines::Face* face : {&piece.mainLine1, &piece.mainLine2}) {
                face->Low = Meets(!alongX, low, face->Across) ? low + THICK : low;
                face->High = Meets(!alongX, high, face->Across) ? high - THICK : high;
            }
        };
        std::vector<const PlanWall*> outer;
        if (const auto found = m_walls.find({alongX, (line.mainLine1.Across + line.mainLine2.Across) / 2});
            found != m_walls.end())
            outer = found->second;
        std::ranges::sort(outer, {}, &PlanWall::Low);
        Decimal low = line.mainLine1.Low;
        for (const PlanWall* wall : outer) {
            if (wall->High <= low || wall->Low >= line.mainLine1.High) continue;
            keep(low, wall->Low);
            low = wall->High;
        }
        keep(low, line.mainLine1.High);
    }

private:
    bool Meets(bool alongX, const Decimal& face, const Decimal& at) const {
        const auto walls = m_faces.find({alongX, face});
        return walls != m_faces.end() && std::ranges::any_of(walls->second, [&](const PlanWall* wall) {
                   return wall->Low <= at && at <= wall->High;
               });
    }

    std::map<std::pair<bool, Decimal>, std::vector<const PlanWall*>> m_walls, m_faces;  // by their line, and outer face
};

}

WallLines::WallLines(const PlanWall& wall, int sortNum, bool outer)
    : Ausrichtung(wall.Side), SortNum(sortNum),
      isAussenwand(outer), mainLine1{wall.AlongX() ? wall.Line + HALF_THICK : wall.Line - HALF_THICK, wall.Low,
                                     wall.High},
      mainLine2{wall.AlongX() ? wall.Line - HALF_THICK : wall.Line + HALF_THICK, wall.Low, wall.High} {}

bool WallLines::Contains(const Vector3d& point) const {
    const Decimal &along = AlongX() ? point.x : point.z, &across = AlongX() ? point.z : point.x;
    return Decimal::Min(mainLine1.Across, mainLine2.Across) <= across &&
           across <= Decimal::Max(mainLine1.Across, mainLine2.Across) &&
           Decimal::Min(mainLine1.Low, mainLine2.Low) <= along && along <= Decimal::Max(mainLine1.High, mainLine2.High);
}

std::string WallLines::Json() const {
    const PlanWall wall{{}, Ausrichtung};
    auto end = [&](const Face& face, bool first) {  // to the right, or downwards
        return Point(At(wall, first == AlongX() ? face.Low : face.High, face.Across, FLOOR_HEIGHT), true);
    };
    return Record(HEIGHT, {end(mainLine1, true), end(mainLine1, false), end(mainLine2, true), end(mainLine2, false)},
                  ",\"sortNum\":" + std::to_string(SortNum) + ",\"isInside\":" + (isAussenwand ? '0' : '1') +
                      ",\"ausrichtung\":" + std::to_string(int(Ausrichtung)));
}

StoreyLines AnalyzeWalls(const std::vector<PlanRoom>& rooms) {
    StoreyLines result;
    const PlanOutline outline = Trace(Join(rooms).Walls);
    std::vector<WallLines>& lines = result.Lines;
    for (std::size_t ring = 0; ring < outline.Rings.size(); ++ring) {
        const std::size_t end = ring + 1 < outline.Rings.size() ? outline.Rings[ring + 1] : outline.Walls.size();
        for (std::size_t i = outline.Rings[ring]; i < end; ++i)
            lines.emplace_back(outline.Walls[i], int(i - outline.Rings[ring]), true);
    }

    std::vector<WallLines> inner, all;
    const ByLine shell(lines);
    for (const PlanRoom& room : rooms)
        for (std::size_t i = 0; i < room.Walls.size(); ++i) {
            const WallLines& line = all.emplace_back(room.Walls[i], int(i), false);
            if (std::ranges::any_of(shell.Beside(line), [&](const WallLines* other) { return Within(line, *other); }))
                result.Aussenwaende.insert(room.Walls[i].Id);
            else
                inner.push_back(line);
        }
    const ByLine longer(all);
    std::erase_if(inner, [&](const WallLines& line) { return longer.Covers(line); });
    std::vector<WallLines> pieces;
    for (const Shell around(outline.Walls); const WallLines& line : inner) around.Trim(line, pieces);

    // Rooms side by side have a wall each on one line: the last one stays.
    const ByLine trimmed(pieces);
    for (const WallLines& line : pieces) {
        auto same = [&](const WallLines* other) { return Same(line, *other); };
        const bool last = *std::ranges::find_if(trimmed.Beside(line) | std::views::reverse, same) == &line;
        if (last && !trimmed.Covers(line)) lines.push_back(line);
    }
    return result;
}

std::string FensterJson(const PlanOpening& window, const WallLines& line) {
    PlanWall place = window.Place;
    if (place.AlongX() != line.AlongX()) return {};
    place.Side = line.Ausrichtung;
    const Decimal &first = place.Forwards() ? place.High : place.Low, &last = place.Forwards() ? place.Low : place.High;
    auto corner = [&](const Decimal& along, const Decimal& across) {
        return Point(At(place, along, across, window.Bottom), false);
    };
    return Record(double(window.Height),
                  {corner(first, place.Outer()), corner(last, place.Outer()), corner(last, place.Inner()),
                   corner(first, place.Inner())},
                  ",\"fensterPositionsHoehe\":" + Numbers::Stored(double(window.Bottom - FLOOR_HEIGHT)));
}

std::string TuerJson(const PlanOpening& door) {
    const PlanWall& place = door.Place;
    const Decimal &hinge = place.Forwards() ? place.Low : place.High, &end = place.Forwards() ? place.High : place.Low;
    const Decimal open = place.Upwards() ? place.Inner() - place.Length() : place.Inner() + place.Length();
    auto corner = [&](const Decimal& along, const Decimal& across, bool exact = true) {
        return Point(At(place, along, across, door.Bottom), exact);
    };
    return Record(double(door.Height),
                  {corner(hinge, place.Inner()), corner(end, place.Inner()), corner(end, place.Outer()),
                   corner(hinge, place.Outer()), corner(hinge, open, false), corner(hinge, place.Inner())});
}

bool SameNumbers(std::string_view text, std::string_view other) {
    auto digit = [](char c) { return c >= '0' && c <= '9'; };
    auto normal = [&](std::string_view text) {
        std::string result;
        for (std::size_t i = 0; i < text.size(); ++i) {
            const bool mark = (text[i] == '.' || text[i] == ',') && i > 0 && digit(text[i - 1]) &&
                              i + 1 < text.size() && digit(text[i + 1]);
            result += text[i];
            if (!mark) continue;
            while (i + 1 < text.size() && digit(text[i + 1])) result += text[++i];
            result.erase(result.find_last_not_of('0') + 1);
            if (!digit(result.back())) result.pop_back();
        }
        return result;
    };
    return text == other || normal(text) == normal(other);
}
