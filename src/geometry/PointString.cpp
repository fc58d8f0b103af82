#include "geometry/PointString.h"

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
