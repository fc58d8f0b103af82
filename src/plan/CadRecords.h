#pragma once

#include <string>
#include <vector>

#include "base/Numbers.h"
#include "plan/Vector3d.h"

// What the desktop CAD reads about walls, windows and doors: each is written as JSON into its row.

// A point as texts with the decimal mark of the user's locale; 2.6 and 2.60 differ.
struct Vector3dClass {
    std::string x, y, z;

    Vector3dClass() = default;
    explicit Vector3dClass(const Vector3d& v)
        : x(Numbers::ForUser(v.x.ToString())), y(Numbers::ForUser(v.y.ToString())),
          z(Numbers::ForUser(v.z.ToString())) {}
    explicit Vector3dClass(vec3 v)
        : x(Numbers::ForUser(Numbers::Stored(v.x))), y(Numbers::ForUser(Numbers::Stored(v.y))),
          z(Numbers::ForUser(Numbers::Stored(v.z))) {}
    bool operator==(const Vector3dClass&) const = default;
};

struct Data3D {
    double height = 0;  // metres
    std::vector<Vector3dClass> data3d;
};
struct Wall : Data3D {
    int sortNum = 0;
    int isInside = 0;  // 0 for an outer wall
    int ausrichtung = 0;
};
struct Fenster3D : Data3D {
    double fensterPositionsHoehe = 0;  // of the lower edge
};
struct Tuer3D : Data3D {};

// With nlohmann::ordered_json the members stand in this order.
template <class Json>
void to_json(Json& json, const Vector3dClass& point) {
    json = {{"x", point.x}, {"y", point.y}, {"z", point.z}};
}
template <class Json>
void to_json(Json& json, const Data3D& data) {
    json = {{"height", data.height}, {"data3d", data.data3d}};
}
template <class Json>
void to_json(Json& json, const Wall& wall) {
    to_json(json, static_cast<const Data3D&>(wall));
    json["sortNum"] = wall.sortNum;
    json["isInside"] = wall.isInside;
    json["ausrichtung"] = wall.ausrichtung;
}
template <class Json>
void to_json(Json& json, const Fenster3D& window) {
    to_json(json, static_cast<const Data3D&>(window));
    json["fensterPositionsHoehe"] = window.fensterPositionsHoehe;
}
