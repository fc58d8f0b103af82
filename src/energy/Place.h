#pragma once

#include "data/Record.h"

// Columns for position, scale and rotation of a part of the house in the 3D picture. They are only written: the picture
// is drawn without them, but CHECKED_STOREYS recognises the storeys of the energy check by their position.
class Place {
public:
    explicit Place(Record& record) : m_record(record) {}

    void Set(vec3 middle) {
        m_x = middle.x;
        m_y = middle.y;
        m_z = middle.z;
        for (Column<float>* scale : {&m_scaleX, &m_scaleY, &m_scaleZ}) *scale = 1;
        for (Column<float>* turn : {&m_turnX, &m_turnY, &m_turnZ}) *turn = 0;
    }

private:
    Record& m_record;
    Column<float> m_x{m_record, "PositionX"}, m_y{m_record, "PositionY"}, m_z{m_record, "PositionZ"};
    Column<float> m_scaleX{m_record, "ScaleX"}, m_scaleY{m_record, "ScaleY"}, m_scaleZ{m_record, "ScaleZ"};
    Column<float> m_turnX{m_record, "RotationX"}, m_turnY{m_record, "RotationY"}, m_turnZ{m_record, "RotationZ"};
};
