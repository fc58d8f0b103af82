#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "plan/Vector3d.h"

// The corners of an area, and the same as text: a line "x;z" for each corner, the first one repeated at the end of a
// ring, and an empty line between two rings, such as an outline and a courtyard. Triangulation and dissection read it.
class PointString {
public:
    std::vector<Vector3d> Points;

    const std::string& PointStr() const { return m_text; }
    void addPoint(const Vector3d& point);
    void addString(std::string_view text) { m_text += text; }
    // Replaces the points by a closed ring, and appends its text. Before a further ring, call `addString("\n")`.
    void setPoints(const std::vector<Vector3d>& corners);

    // The rings of such a text, without the repeated corners. What is no number counts as 0.
    static std::vector<std::vector<Vector3d>> Rings(std::string_view text);

private:
    std::string m_text;
};
