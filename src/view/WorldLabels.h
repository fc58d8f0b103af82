#pragma once

#include <string>
#include <vector>

#include "engine/scene/Scene.h"

class Camera;
class Record;

// Short texts attached to points in the 3D scene, with the same size at every distance. Where labels would overlap,
// only the one nearest to the camera is shown.
class WorldLabels {
public:
    struct Label {
        vec3 Point;
        std::string Text;
        Record* Of;                   // the record that the label describes
        Ref<Object> Shown = nullptr;  // created when the label is visible for the first time

        bool operator==(const Label& other) const {
            return Point == other.Point && Text == other.Text && Of == other.Of;
        }
    };
    void Set(std::vector<Label> labels);
    // Moves the labels to their points on the screen. To be called in each frame, as the camera may have moved.
    void UpdatePositions(const Camera& camera, Ref<Object> canvas, bool visible);
    Record* At(vec2 pixel) const;  // the record whose label covers the pixel, or null

private:
    std::vector<Label> m_labels;
    mat4 m_seen{0};  // view and projection matrix of the last `UpdatePositions`
    vec2 m_size{0};
    bool m_visible = false;
};
