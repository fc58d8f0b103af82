#pragma once

#include "base/EnumClasses.h"
#include "engine/scene/Kind.h"
#include "geometry/CustomRect.h"

// On every object that is a box along the axes: walls, cells of a room, tiles of the drawing grid. Holds its exact
// place and size in metres and changes the size by moving the corners of its mesh: the scale of the object stays 1.
//
// Left is the smaller x, bottom the smaller y, front the smaller z.
class ScaleMesh : public Component {
public:
    Vector3d Center;  // kept by whoever places the object; changing it moves nothing
    Bauteil_Angrenztyp Angrenzart = Bauteil_Angrenztyp::Innen;
    int SortNum = 0;

    const Vector3d& Scale() const { return m_scale; }
    // Signs do not count, and a side keeps its length when the new one is 0.
    void ScaleXYZ(const Decimal& x, const Decimal& y, const Decimal& z);
    void ScaleX(const Decimal& size) { ScaleXYZ(size, m_scale.y, m_scale.z); }
    void ScaleY(const Decimal& size) { ScaleXYZ(m_scale.x, size, m_scale.z); }
    void ScaleZ(const Decimal& size) { ScaleXYZ(m_scale.x, m_scale.y, size); }
    void RecalculateMeshBounds();  // takes the centre from the mesh

    Decimal leftX() const { return Center.x - m_scale.x / 2; }
    Decimal rightX() const { return Center.x + m_scale.x / 2; }
    Decimal bottomY() const { return Center.y - m_scale.y / 2; }
    Decimal topY() const { return Center.y + m_scale.y / 2; }
    Decimal frontZ() const { return Center.z - m_scale.z / 2; }
    Decimal backZ() const { return Center.z + m_scale.z / 2; }

    Vector3d CenterFront() const { return {Center.x, Center.y, frontZ()}; }
    Vector3d CenterBack() const { return {Center.x, Center.y, backZ()}; }
    Vector3d CenterLeft() const { return {leftX(), Center.y, Center.z}; }
    Vector3d CenterRight() const { return {rightX(), Center.y, Center.z}; }
    Vector3d BottomLeftFront() const { return {leftX(), bottomY(), frontZ()}; }
    Vector3d BottomRightFront() const { return {rightX(), bottomY(), frontZ()}; }
    Vector3d BottomLeftBack() const { return {leftX(), bottomY(), backZ()}; }
    Vector3d BottomRightBack() const { return {rightX(), bottomY(), backZ()}; }

    // The bottom corners of a wall on this side of its room: those at its left or front end first, on the face towards
    // the room and on the one away from it.
    Vector3d BottomLeftFrontInnerPoint(WandAusrichtung side) const { return WallCorner(side, true, false); }
    Vector3d BottomRightBackInnerPoint(WandAusrichtung side) const { return WallCorner(side, true, true); }
    Vector3d BottomFrontLeftOuterPoint(WandAusrichtung side) const { return WallCorner(side, false, false); }
    Vector3d BottomRightBackOuterPoint(WandAusrichtung side) const { return WallCorner(side, false, true); }

    CustomRect GetRect() const;                                   // from above
    bool isHorizontal() const { return m_scale.x >= m_scale.z; }  // at least as long in x as in z

    static void Describe(Kind& kind);

private:
    Vector3d WallCorner(WandAusrichtung side, bool inner, bool farEnd) const;

    Vector3d m_scale{1, 1, 1};
};

// Faces belong to a box.
bool CubeContainsPoint(const ScaleMesh& cube, const Vector3d& point);
bool CubeContainsCube(const ScaleMesh& cube, const ScaleMesh& other);
inline bool CompareBoundsSize(const ScaleMesh& a, const ScaleMesh& b) { return a.Scale() == b.Scale(); }
inline bool CompareBoundsCenter(const ScaleMesh& a, const ScaleMesh& b) { return a.Center == b.Center; }
