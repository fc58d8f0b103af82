#pragma once

#include <optional>
#include <string>
#include <vector>

#include "plan/Vector3d.h"

// The corners of an outline, and the same as text for triangulation and dissection: a line "x;z" for each point, an
// empty one between two rings.
class PointString {
public:
    std::vector<Vector3d> Points;

    const std::string& PointStr() const { return m_text; }
    void addPoint(const Vector3d& point);
    void addPoint(const Decimal& x, const Decimal& z) { addPoint(Vector3d(x, 0, z)); }
    void addString(std::string_view text) { m_text += text; }
    // New points, and the first once more to close the ring; the text so far stays in front.
    void setPoints(const std::vector<Vector3d>& points);

    // The points of such a text, and none for each empty line.
    static std::vector<std::optional<Vector3d>> Read(std::string_view text);

private:
    std::string m_text;
};
