#include "house3d/Surroundings.h"

#include <numbers>

#include "engine/resources/Load.h"

namespace {

struct GardenMaterials {
    Faces::MaterialPtr Terrace = Load<Material>("Garden/terrace"), TerraceSide = Load<Material>("Garden/terrace_side");
    Faces::MaterialPtr Path = Load<Material>("Garden/path"), Shore = Load<Material>("Garden/shore");
    Faces::MaterialPtr Water = Load<Material>("Garden/water"), Bush = Load<Material>("Garden/bush");
    Faces::MaterialPtr Box = Load<Material>("House/door"), Zinc = Load<Material>("House/zinc");
    Faces::MaterialPtr Neighbour = Load<Material>("House/neighbour"),
                       NeighbourRoof = Load<Material>("House/neighbour_roof");
    Faces::MaterialPtr NoNeighbour = Load<Material>("House/neighbour_none");
    Faces::MaterialPtr Handle = Load<Material>("House/sign"), HandleEdge = Load<Material>("House/sign_edge");
};

constexpr float STAIR = LAWN_BELOW / 3, TERRACES = 8.5f;  // height of a terrace step, width of all terraces

// A closed polyline around a wing, with rounded corners. Its direction suits AddBand(), whose front is then outside.
std::vector<vec3> Ring(const PlanShape::Wing& wing, float distance, float height) {
    constexpr int CORNERS = 64;
    constexpr float ROUND = 2.0f / 7;
    const vec2 middle = (wing.Low + wing.High) * 0.5f, half = (wing.High - wing.Low) * 0.5f + distance;
    static const std::vector<vec2> UNIT = [] {
        std::vector<vec2> unit;
        for (int i = 0; i < CORNERS; ++i) {
            const float angle = float(i) / CORNERS * 2 * std::numbers::pi_v<float>;
            const vec2 direction(std::cos(angle), std::sin(angle));
            unit.push_back(glm::sign(direction) * glm::pow(glm::abs(direction), vec2(ROUND)));
        }
        return unit;
    }();
    std::vector<vec3> ring;
    for (const vec2 unit : UNIT) {
        const vec2 at = middle + half * unit;
        ring.emplace_back(at.x, height, at.y);
    }
    return ring;
}

// Draws a pond with bushes, unless a terrace is in the way.
void DrawPond(const PlanShape& plan, float lawn, Faces& garden, const GardenMaterials& materials) {
    constexpr vec2 LOW(-26, 6), HIGH(-12, 25);
    for (const PlanShape::Wing& wing : plan.Wings)
        if (glm::all(glm::lessThan(wing.Low - TERRACES, HIGH)) && glm::all(glm::lessThan(LOW, wing.High + TERRACES)))
            return;
    const auto shore = [&](float size, float height, const Faces::MaterialPtr& material) {
        std::vector<vec3> corners;
        for (int i = 0; i < 60; ++i) {
            const float t = -float(i) * std::numbers::pi_v<float> / 30;
            const float r = size + 0.55f * std::sin(2 * t + 1) + 0.45f * std::sin(3 * t);
            corners.emplace_back(-19 + r * 0.82f * std::cos(t), lawn + height, 15.5f + r * 1.12f * std::sin(t));
        }
        garden.Add(corners, material);
    };
    shore(7.6f, 0.05f, materials.Shore);
    shore(7, 0.1f, materials.Water);
    for (const vec3 bush : {vec3(-25.2f, 18.5f, 0.9f), vec3(-24.6f, 20.4f, 0.6f), vec3(-14.2f, 23.4f, 0.8f),
                            vec3(-13, 21.8f, 0.55f), vec3(-25.4f, 8.5f, 0.6f)})
        garden.AddSphere({bush.x, lawn + bush.z * 0.6f, bush.y}, bush.z, materials.Bush, 1, 7);
}

// Draws one letter box for each flat, or two rows of three for an apartment house.
void DrawLetterBoxes(const HouseLook& look, float lawn, Faces& boxes, const GardenMaterials& materials) {
    constexpr float WIDE = 1.4f, HIGH = 1.2f;
    const int columns = look.Use == HouseUse::Einfamilien ? 1 : look.Use == HouseUse::Zweifamilien ? 2 : 3;
    const int rows = columns > 2 ? 2 : 1;
    const vec3 first(-24.7f, lawn + 3.2f, look.Plan().Door + 2.7f);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            const vec3 low = first + vec3(0, HIGH * float(row), WIDE * float(column));
            boxes.AddBox(low, {1.3f, 1.1f, 1.3f}, materials.Box);
            boxes.AddBox(low + vec3(-0.03f, 0.72f, 0.25f), {0.03f, 0.14f, 0.8f}, materials.Zinc, "k");
        }
    for (int post = 0; post < std::min(columns, 2); ++post)
        boxes.AddBox({-24.2f, lawn, first.z + 0.5f + WIDE * float(post * (columns - 1))}, {0.3f, 3.3f, 0.3f},
                     materials.Zinc, "tb");
}

// Draws a disc with arrows in the directions in which the end of the neighbour can move.
void DrawHandle(vec3 at, float share, Faces& handle, const GardenMaterials& materials) {
    constexpr float RADIUS = 2.8f, HIGH = 0.6f;
    handle.AddCylinder(at, RADIUS, HIGH, materials.HandleEdge, materials.HandleEdge);
    handle.AddCylinder(at + vec3(0, HIGH, 0), RADIUS - 0.25f, 0.05f, materials.Handle, materials.Handle);
    const vec3 top = at + vec3(0, HIGH + 0.1f, 0);
    for (const float sign : {1.0f, -1.0f})
        if (sign > 0 ? share < 0.999f : share > 0.001f) {
            const vec3 tip(sign * 1.9f, 0, 0), left(sign * 0.6f, 0, sign * 1.1f), right(sign * 0.6f, 0, -sign * 1.1f);
            handle.Add({top + left, top + tip, top + right}, materials.HandleEdge);
        }
}

}

void DrawGarden(const HouseLook& look, HouseParts& parts) {
    const GardenMaterials materials;
    const PlanShape& plan = look.Plan();
    const float ground = look.GroundHeight(), lawn = ground - LAWN_BELOW;
    Faces& garden = parts[HousePart::Garden];
    for (const auto& [distance, height] : {std::pair(TERRACES, 1), std::pair(5.8f, 2), std::pair(3.0f, 3)})
        for (const PlanShape::Wing& wing : plan.Wings) {
            auto ring = Ring(wing, distance, lawn + float(height) * STAIR);
            garden.AddBand(ring, -STAIR, materials.TerraceSide);
            std::ranges::reverse(ring);
            garden.Add(ring, materials.Terrace);
        }
    DrawPond(plan, lawn, garden, materials);
    constexpr float PATH[] = {-11, -14.3f, -17.1f, -19.8f, -70};
    for (int i = 0; i < 4; ++i)
        garden.AddBox({PATH[i + 1], ground - float(i) * STAIR - 1, plan.Door - 2}, {PATH[i] - PATH[i + 1], 1.07f, 4},
                      materials.Path, "b");
    DrawLetterBoxes(look, lawn, parts[HousePart::LetterBoxes], materials);
}

CoveredSide::CoveredSide(const HouseLook& look, NebengebaeudeTyp neighbour) {
    const PlanShape::Wall wall = look.Plan().WallOf(look.Plan().TouchedBy(neighbour));
    m_from = std::min(wall.From.x, wall.To.x);
    m_length = wall.Length();
    // In the view from above the handle lies on the neighbour, otherwise on the lawn beside it.
    const bool isAbove = look.DrawnAs == PictureMode::FromAbove;
    m_height = isAbove ? HouseLook::EAVES_OF_ONE : look.GroundHeight() - LAWN_BELOW;
    m_beside = (neighbour == NebengebaeudeTyp::Left ? 1.0f : -1.0f) * (isAbove ? 27.5f : 37);
}

float CoveredSide::ShareAt(const Ray& ray) const {
    if (ray.Direction.y > -0.001f) return std::numeric_limits<float>::infinity();  // above the horizon
    return (ray.At((m_height - ray.Origin.y) / ray.Direction.y).x - m_from) / m_length;
}

void DrawNeighbours(const HouseLook& look, HouseParts& parts) {
    const GardenMaterials materials;
    for (const auto side : {NebengebaeudeTyp::Left, NebengebaeudeTyp::Right}) {
        const NeighbourLook& neighbour = look.Neighbours[std::size_t(side)];
        if (neighbour.Presence == Neighbour::Hidden) continue;
        const bool isThere = neighbour.Presence == Neighbour::There, isLeft = side == NebengebaeudeTyp::Left;
        const Faces::MaterialPtr &block = isThere ? materials.Neighbour : materials.NoNeighbour,
                                 &roof = isThere ? materials.NeighbourRoof : materials.NoNeighbour;

        const CoveredSide covered(look, side);
        const float from = covered.End(0), to = covered.End(neighbour.Share), wide = to - from;
        const float near = isLeft ? 20.1f : -29.2f, far = near + 9.1f, low = look.GroundHeight() - LAWN_BELOW;
        Faces& faces = parts[isLeft ? HousePart::NeighbourLeft : HousePart::NeighbourRight];
        if (look.DrawnAs == PictureMode::FromAbove) {  // only the ground floor, as for the house itself
            faces.AddBox({from, low, near}, {wide, HouseLook::EAVES_OF_ONE - low, far - near}, block, "b");
        } else {
            const float eaves = look.EavesHeight(), middle = from + wide / 2, ridge = eaves + wide / 2 * 0.78f;
            faces.AddBox({from, low, near}, {wide, eaves - low, far - near}, block, "tb");
            faces.Add({{from, eaves, near}, {from, eaves, far}, {middle, ridge, far}, {middle, ridge, near}}, roof);
            faces.Add({{to, eaves, far}, {to, eaves, near}, {middle, ridge, near}, {middle, ridge, far}}, roof);
            faces.Add({{from, eaves, near}, {middle, ridge, near}, {to, eaves, near}}, block);
            faces.Add({{to, eaves, far}, {middle, ridge, far}, {from, eaves, far}}, block);
        }
        if (isThere && look.Handles)
            DrawHandle(covered.HandleAt(neighbour.Share), neighbour.Share,
                       parts[isLeft ? HousePart::HandleLeft : HousePart::HandleRight], materials);
    }
}

// --- Landscape

namespace {

constexpr float HAZE_BEGINS = 50, HAZE_ENDS = 180, SHADOWS_END = 75, WORLD_ENDS = 440;

float HazeAt(vec2 place) {
    return glm::clamp((glm::length(place) - HAZE_BEGINS) / (HAZE_ENDS - HAZE_BEGINS), 0.0f, 1.0f);
}

// Adds a ring around the house, whose texture runs from the inner edge to the outer edge.
void AddRing(Faces& faces, float inner, float outer, float height, float outerHeight,
             const Faces::MaterialPtr& material) {
    constexpr int CORNERS = 48;
    const auto at = [](int corner, float radius, float y) {
        const float angle = float(corner) / CORNERS * 2 * std::numbers::pi_v<float>;
        return vec3(radius * std::cos(angle), y, radius * std::sin(angle));
    };
    for (int i = 0; i < CORNERS; ++i)
        faces.AddPicture(
            {at(i, inner, height), at(i + 1, inner, height), at(i + 1, outer, outerHeight), at(i, outer, outerHeight)},
            material);
}

void AddTree(Faces& faces, vec3 tree) {
    const vec2 place(tree.x, tree.y);
    const float r = tree.z, haze = HazeAt(place);
    const auto hazed = [&](const char* material) {
        const auto own = std::make_shared<Material>(*Load<Material>(material));
        const vec4 colour = *own->Color;
        own->Color = Colour(glm::mix(colour.r, 1.0f, haze), glm::mix(colour.g, 1.0f, haze),
                            glm::mix(colour.b, 1.0f, haze), colour.a);
        return own;
    };
    const auto leaves = hazed("Garden/tree");
    faces.AddBox({place.x - 0.35f, 0, place.y - 0.35f}, {0.7f, r * 1.6f, 0.7f}, hazed("Garden/trunk"), "tb");
    for (const vec4 ball : {vec4(0, 2, 0, 1), vec4(0.5f, 1.55f, -0.35f, 0.68f), vec4(-0.45f, 1.5f, 0.4f, 0.64f)})
        faces.AddSphere({place.x + r * ball.x, r * ball.y, place.y + r * ball.z}, r * ball.w, leaves, 1.08f, 12);

    // The shadow of a tree is a dark polygon, as the shadow map does not reach so far.
    constexpr vec2 AWAY(0.94f, -0.64f);  // from the sun, per unit of height
    const vec2 along = glm::normalize(AWAY), across(-along.y, along.x), middle = place + AWAY * (2 * r);
    std::vector<vec3> shadow;
    for (int i = 0; i < 24; ++i) {
        const float angle = -float(i) / 12 * std::numbers::pi_v<float>;
        const vec2 at = middle + along * (r * 1.5f * std::cos(angle)) + across * (r * std::sin(angle));
        shadow.emplace_back(at.x, 0.2f, at.y);
    }
    faces.Add(shadow, Load<Material>("Garden/tree_shadow"));
}

}

Landscape::Landscape() {
    const auto lawn = Load<Material>("Garden/lawn");
    AddRing(Near, 0.01f, SHADOWS_END, 0, 0, lawn);
    AddRing(Far, SHADOWS_END, WORLD_ENDS, 0, 0, lawn);
    AddRing(Haze, HAZE_BEGINS, HAZE_ENDS, 0.15f, 0.15f, Load<Material>("Garden/haze"));
    AddRing(Haze, HAZE_ENDS, WORLD_ENDS, 0.15f, 0.15f, Load<Material>("Garden/sky_low"));
    Far.AddBox({-80, -1, -WORLD_ENDS / 2}, {10, 1.08f, WORLD_ENDS}, Load<Material>("Garden/street"), "b");
    for (const vec3 tree :
         {vec3(44, 58, 7), vec3(66, 34, 9), vec3(74, -6, 8), vec3(60, -42, 9), vec3(30, -66, 7), vec3(84, 64, 10),
          vec3(96, 20, 10), vec3(20, 78, 8), vec3(92, -60, 10), vec3(2, -84, 8), vec3(-34, 92, 9), vec3(-40, -96, 9)})
        AddTree(Far, tree);

    // The sky is white at the horizon and bluer above, and closed by a lid.
    const float high = WORLD_ENDS * 0.6f;
    AddRing(Sky, WORLD_ENDS, WORLD_ENDS, 0, high, Load<Material>("Garden/sky"));
    AddRing(Sky, WORLD_ENDS, 1, high, WORLD_ENDS, Load<Material>("Garden/sky_high"));
}
