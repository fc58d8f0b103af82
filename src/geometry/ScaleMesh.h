#pragma once

#include "engine/scene/Kind.h"
#include "plan/Plan.h"

// An object that is a box along the axes of the plan, with its exact position and size in metres. A new size moves the
// vertices of its mesh, while the scale of the object remains 1, as do its children.
class ScaleMesh : public Component {
public:
    Vector3d Center;  // set by whoever places the object; does not move it

    const Vector3d& Scale() const { return m_scale; }  // the size; 1 x 1 x 1 at first
    // Signs do not matter. A size of 0 changes nothing.
    void ScaleXYZ(const Vector3d& size);
    void ScaleX(const Decimal& size) { ScaleXYZ({size, m_scale.y, m_scale.z}); }
    void ScaleY(const Decimal& size) { ScaleXYZ({m_scale.x, size, m_scale.z}); }
    void ScaleZ(const Decimal& size) { ScaleXYZ({m_scale.x, m_scale.y, size}); }
    void RecalculateMeshBounds();  // sets `Center` to that of the mesh in local space, not in the world

    Vector3d Min() const { return Center - m_scale * 0.5_d; }
    Vector3d Max() const { return Center + m_scale * 0.5_d; }
    PlanRect GetRect() const { return {Min().x, Max().x, Min().z, Max().z}; }  // the box from above
    bool isHorizontal() const { return m_scale.x >= m_scale.z; }
    std::vector<Vector3d> PointsBase() const;  // lower corners: the two on the left, then those on the right
    // Two points half a wall thickness within the lower corners at both ends of the left or the front side.
    std::vector<Vector3d> BerechneVersatzKontrollPunkte(bool isScaleMeshHorizontal) const;

    // Points on a side count as inside.
    bool CubeContainsPoint(const Vector3d& point) const;
    bool CubeContainsCube(const ScaleMesh& other) const {
        return CubeContainsPoint(other.Min()) && CubeContainsPoint(other.Max());
    }

private:
    Vector3d m_scale{1, 1, 1};
};

// The points with the greatest or the smallest value on an axis, such as the top ones: SortVertices(all, &Vector3d::y,
// true).
std::vector<Vector3d> SortVertices(const std::vector<Vector3d>& points, Decimal Vector3d::*axis, bool greatest);
