#pragma once

#include "house3d/HouseShapes.h"

class Light;
class Mesh;

// The house of the energy check in its landscape: an object with mesh and collider for each part. Whoever shows it says
// how it looks, as often as he likes; it is drawn anew only when it looks different.
class DrawnHouse : public Component {
public:
    static constexpr Colour GLOW{1, 1, 0.47f};

    void Show(const HouseLook& look);
    const HouseLook& Look() const { return m_look; }

    // Begins with the glow colour and ends with what the part looks like then. A part has one glow at a time.
    void Glow(HousePart part, float seconds = 1);
    void StopGlow(HousePart part);

    // What lies under a pixel; nothing in the sky.
    std::optional<HousePart> Touched(vec2 pixel) const;

    void OnCreate() override;

private:
    Ref<Mesh> AddMesh(const std::string& name, Faces faces);
    void PlaceShadows();
    Routine Glowing(Ref<Mesh> mesh, float seconds);

    HouseLook m_look;
    bool m_isDrawn = false;
    std::map<HousePart, Ref<Mesh>> m_parts;
    std::map<HousePart, Started> m_glows;
    Ref<Object> m_landscape, m_haze;
    Ref<Light> m_sun;
};
