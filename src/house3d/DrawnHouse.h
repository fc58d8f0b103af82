#pragma once

#include "house3d/HouseShapes.h"

class Light;
class Mesh;

// The 3D picture of a house in the energy check, with its landscape. Each part is an object with mesh and collider.
// Call Show() whenever the house may have changed: the meshes are only rebuilt if the look differs.
class DrawnHouse : public Component {
public:
    static constexpr char LAWN[] = "Terrain";  // tag of the objects that turn the camera when the user drags them

    Colour GlowColor{1, 1, 0.47f};

    void Show(const HouseLook& look);
    const HouseLook& Look() const { return m_look; }

    // Colours a part with GlowColor, from which it fades to its own colours. Ends a running glow of the part.
    void Glow(HousePart part, float seconds = 1);
    void StopGlow(HousePart part);

    // Hit test: the part under a pixel. The landscape counts as the garden, the sky as nothing.
    std::optional<HousePart> PickPart(vec2 pixel) const;

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Property("glow-color", &DrawnHouse::GlowColor); }

private:
    Ref<Mesh> AddMesh(const std::string& name, Faces faces);
    void PlaceShadows();
    Routine Glowing(Ref<Mesh> mesh, float seconds);

    HouseLook m_look;
    bool m_isDrawn = false;
    std::map<HousePart, Ref<Mesh>> m_parts;
    std::map<HousePart, RoutineHandle> m_glows;
    Ref<Object> m_landscape, m_haze;
    Ref<Light> m_sun;
};
