#include "plan/WallLines.h"

#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>
#include <ranges>

#include "base/Numbers.h"
#include "plan/Join.h"
#include "plan/Outline.h"

using json = nlohmann::ordered_json;  // members stay in the order in which they are written

namespace {

constexpr Decimal FLOOR = 0.4_d;
constexpr double HEIGHT = 2.6;

// A point as texts with the decimal mark of the user: of exact numbers with all their places, of others with as many as
// single precision needs.
json Texts(const Vector3d& point) {
    return {{"x", Numbers::ForUser(point.x.ToString())},
            {"y", Numbers::ForUser(point.y.ToString())},
            {"z", Numbers::ForUser(point.z.ToString())}};
}
json ShortTexts(const Vector3d& point) {
    return {{"x", Numbers::ForUser(Numbers::Stored(float(point.x)))},
            {"y", Numbers::ForUser(Numbers::Stored(float(point.y)))},
            {"z", Numbers::ForUser(Numbers::Stored(float(point.z)))}};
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

// Ends a wall where it meets an outer one: at the inner face of one at right angles, and where one in line with it
// begins. The CAD expects of a wall that an outer one divides only the piece in front of it.
void Trim(WallLines& line, const PlanWall& outer) {
    const bool alongX = line.AlongX();
    if (alongX != outer.AlongX()) {
        for (WallLines::Face* face : {&line.mainLine1, &line.mainLine2}) {
            if (face->Across < outer.Low || face->Across > outer.High) continue;
            if (face->Low == outer.Outer())
                face->Low += THICK;
            else if (face->High == outer.Outer())
                face->High -= THICK;
        }
    } else if (line.mainLine1.Across + line.mainLine2.Across == 2 * outer.Line) {
        for (WallLines::Face* face : {&line.mainLine1, &line.mainLine2}) {
            auto inside = [&](const Decimal& point) { return face->Low < point && point < face->High; };
            if (inside(outer.Low) && (alongX || !inside(outer.High)))
                face->High = outer.Low;
            else if (inside(outer.High))
                face->Low = outer.High;
        }
    }
}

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
    json points = json::array();
    for (const Face& face : {mainLine1, mainLine2}) {  // to the right, or downwards
        points.push_back(Texts(At(wall, AlongX() ? face.Low : face.High, face.Across, FLOOR)));
        points.push_back(Texts(At(wall, AlongX() ? face.High : face.Low, face.Across, FLOOR)));
    }
    return json{{"height", HEIGHT},
                {"data3d", points},
                {"sortNum", SortNum},
                {"isInside", isAussenwand ? 0 : 1},
                {"ausrichtung", int(Ausrichtung)}}
        .dump();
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
    for (WallLines& line : inner)
        for (const PlanWall& outer : outline.Walls) Trim(line, outer);

    // Rooms side by side have a wall each on one line: the last one stays. With one of the shell none does, and that
    // one is an inner wall then.
    const ByLine trimmed(inner);
    std::vector<WallLines> rest;
    for (const WallLines& line : inner) {
        auto same = [&](const WallLines* other) { return Same(line, *other); };
        const auto outer = std::ranges::find_if(shell.Beside(line), same);
        if (outer != shell.Beside(line).end())
            lines[std::size_t(*outer - lines.data())].isAussenwand = false;
        else if (*std::ranges::find_if(trimmed.Beside(line) | std::views::reverse, same) == &line)
            rest.push_back(line);
    }
    lines.insert(lines.end(), rest.begin(), rest.end());
    std::erase_if(lines, [&](const WallLines& line) { return trimmed.Covers(line); });
    return result;
}

std::string FensterJson(const PlanOpening& window, const WallLines& line) {
    PlanWall place = window.Place;
    if (place.AlongX() != line.AlongX()) return {};
    place.Side = line.Ausrichtung;
    const Decimal &first = place.Forwards() ? place.High : place.Low, &last = place.Forwards() ? place.Low : place.High;
    const json points{ShortTexts(At(place, first, place.Outer(), window.Bottom)),
                      ShortTexts(At(place, last, place.Outer(), window.Bottom)),
                      ShortTexts(At(place, last, place.Inner(), window.Bottom)),
                      ShortTexts(At(place, first, place.Inner(), window.Bottom))};
    return json{
        {"height", double(window.Height)}, {"data3d", points}, {"fensterPositionsHoehe", double(window.Bottom - FLOOR)}}
        .dump();
}

std::string TuerJson(const PlanOpening& door) {
    const PlanWall& place = door.Place;
    const Decimal &hinge = place.Forwards() ? place.Low : place.High, &end = place.Forwards() ? place.High : place.Low;
    const Decimal open = place.Upwards() ? place.Inner() - place.Length() : place.Inner() + place.Length();
    const json corner = Texts(At(place, hinge, place.Inner(), door.Bottom));
    const json points{corner,
                      Texts(At(place, end, place.Inner(), door.Bottom)),
                      Texts(At(place, end, place.Outer(), door.Bottom)),
                      Texts(At(place, hinge, place.Outer(), door.Bottom)),
                      ShortTexts(At(place, hinge, open, door.Bottom)),
                      corner};
    return json{{"height", double(door.Height)}, {"data3d", points}}.dump();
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
