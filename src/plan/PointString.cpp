#include "plan/PointString.h"

#include <algorithm>

namespace {

// Removes the text up to the next separator, and returns it.
std::string_view TakePiece(std::string_view& text, std::string_view separators) {
    const std::size_t end = std::min(text.find_first_of(separators), text.size());
    const std::string_view piece = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return piece;
}

}

void PointString::addPoint(const Vector3d& point) {
    m_text += point.x.ToString() + ';' + point.z.ToString() + '\n';
    Points.push_back(point);
}

void PointString::setPoints(const std::vector<Vector3d>& corners) {
    std::vector<Vector3d> ring = corners;
    if (!ring.empty() && ring.front() != ring.back()) ring.push_back(ring.front());
    Points.clear();
    for (const Vector3d& point : ring) addPoint(point);
}

std::vector<std::vector<Vector3d>> PointString::Rings(std::string_view text) {
    std::vector<std::vector<Vector3d>> rings(1);
    while (!text.empty()) {
        std::string_view line = TakePiece(text, "\n");
        line = line.substr(0, line.find_last_not_of(" \t\r") + 1);  // empty if there is nothing else: npos + 1 is 0
        line.remove_prefix(std::min(line.find_first_not_of(" \t"), line.size()));
        if (line.empty()) {
            if (!rings.back().empty()) rings.emplace_back();
            continue;
        }
        const auto number = [&] { return Decimal::Parse(TakePiece(line, "; \t")).value_or(0); };
        const Decimal x = number(), z = number(), y = number();
        rings.back().emplace_back(x, y, z);
    }
    if (rings.back().empty()) rings.pop_back();
    for (std::vector<Vector3d>& ring : rings)
        if (ring.size() > 1 && ring.front() == ring.back()) ring.pop_back();
    return rings;
}
