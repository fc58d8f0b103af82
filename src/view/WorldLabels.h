#pragma once

#include <string>
#include <vector>

#include "engine/scene/Scene.h"

class Camera;
class Record;

// Short texts that stay beside points of the world, equally large at every distance. Where they would cover each other,
// those nearer to the camera are shown.
class WorldLabels {
public:
    struct Label {
        vec3 Point;
        std::string Text;
        Record* Of;                   // what it tells about
        Ref<Object> Shown = nullptr;  // once it has been seen

        bool operator==(const Label& other) const {
            return Point == other.Point && Text == other.Text && Of == other.Of;
        }
    };
    void Set(std::vector<Label> labels);
    // Again for each frame: they follow the camera.
    void Place(const Camera& camera, Ref<Object> canvas, bool visible);
    Record* At(vec2 pixel) const;  // whose label is there, or none

private:
    std::vector<Label> m_labels;
    mat4 m_seen{0};  // as they were placed for
    vec2 m_size{0};
    bool m_visible = false;
};
