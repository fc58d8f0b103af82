#include "geometry/PointString.h"

#include <algorithm>

#include "base/Numbers.h"

namespace {

std::string_view CutOff(std::string_view& text, std::string_view separators) {
    const auto end = std::min(text.find_first_of(separators), text.size());
    const std::string_view piece = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return piece;
}

}

void PointString::addPoint(const Vector3d& point) {
    m_text += point.x.ToString() + ';' + point.z.ToString() + '\n';
    Points.push_back(point);
}

void PointString::setPoints(const std::vector<Vector3d>& points) {
    const std::vector<Vector3d> ring = points;  // may be our own
    Points.clear();
    for (const Vector3d& point : ring) addPoint(point);
    if (!ring.empty()) addPoint(ring.front());
}

std::vector<std::optional<Vector3d>> PointString::Read(std::string_view text) {
    constexpr std::string_view BLANKS = " \t\r";
    std::vector<std::optional<Vector3d>> points;
    while (!text.empty()) {
        std::string_view line = CutOff(text, "\n");
        line.remove_prefix(std::min(line.find_first_not_of(BLANKS), line.size()));
        line = line.substr(0, line.find_last_not_of(BLANKS) + 1);
        if (line.empty()) {
            points.emplace_back();
            continue;
        }
        Decimal numbers[3];  // x, z and sometimes y; what can't be read is 0
        for (Decimal& number : numbers) number = Numbers::Parse<Decimal>(CutOff(line, " ;\t")).value_or(0);
        points.emplace_back(Vector3d(numbers[0], numbers[2], numbers[1]));
    }
    return points;
}
