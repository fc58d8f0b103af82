#include "house3d/Roofs.h"

#include "house3d/WindowMaterials.h"

namespace {

constexpr float PITCH = 0.781f;  // height per horizontal length
constexpr float EAVES = 1.4f;    // horizontal overhang
constexpr float THICK = 0.5f;
constexpr float SHED_PITCH = 0.3f;

struct RoofMaterials {
    Faces::MaterialPtr Roof = Load<Material>("House/roof"), Trim = Load<Material>("House/trim");
    Faces::MaterialPtr Flat = Load<Material>("House/flat_roof"), Chimney = Load<Material>("House/chimney");
    Faces::MaterialPtr Stone = Load<Material>("House/stone");
    Faces::MaterialPtr Warm = Load<Material>("Materials/warmColor"), Cold = Load<Material>("Materials/coldColor");
    WindowMaterials Windows;
    Faces::MaterialPtr SolarOn = Load<Material>("House/solar_on"), SolarOff = Load<Material>("House/solar_off");
};

class RoofDrawing {
public:
    RoofDrawing(const HouseLook& look, const Faces::MaterialPtr& walls, HouseParts& parts)
        : m_look(look), m_plan(look.Plan()), m_wall(walls), m_parts(parts) {}

    void Draw() {
        switch (m_look.Roof) {
            case Dachtypen::Flachdach: DrawFlat(); break;
            case Dachtypen::Schraegdach: DrawShed(); break;
            case Dachtypen::Satteldach: DrawRidged(1); break;
            case Dachtypen::Krueppelwalmdach: DrawRidged(0.5f); break;
            case Dachtypen::Walmdach: DrawRidged(0); break;
        }
        for (const PlanShape::Wall& wall : m_plan.Walls())
            if (const PlanShape::Wing* wing = m_plan.SlopeOver(wall.Side, m_look.Roof)) DrawWindows(wall, *wing);
    }

private:
    bool IsOpen() const { return m_look.Attic != Heat::AsBuilt; }
    const Faces::MaterialPtr& MaterialOf(Heat heat) const {
        return heat == Heat::Warm ? m_materials.Warm : m_materials.Cold;
    }

    // --- Gable, half-hip and hip roofs. `upright` is the share of the gable's height that is wall; the rest is a hip.

    void DrawRidged(float upright) {
        m_upright = upright;
        for (const PlanShape::Wing& wing : m_plan.Wings) DrawRidged(wing, upright, &wing == &m_plan.Wings[0]);
        const PlanShape::Wing& main = m_plan.Wings[0];
        const vec2 middle = (main.Low + main.High) * 0.5f;
        const float ridge = m_top + (main.High.x - middle.x) * PITCH;
        Faces& roof = m_parts[HousePart::Roof];
        roof.AddBox({middle.x + 1, ridge - 4, 6}, {2, 6, 2.4f}, m_materials.Chimney, "b");
        roof.AddBox({middle.x + 0.75f, ridge + 2, 5.75f}, {2.5f, 0.35f, 2.9f}, m_materials.Stone);
        if (IsOpen()) return;

        const float length = std::sqrt(1 + PITCH * PITCH);
        const vec3 up = vec3(1, PITCH, 0) / length, out = vec3(-PITCH, 1, 0) / length;
        const vec3 foot = vec3(main.Low.x - EAVES, m_top - EAVES * PITCH + THICK, 0) + up * 2.8f + out * 0.15f;
        const float hip = (foot.y + up.y * MODULE.y - m_top - upright * (ridge - m_top)) / PITCH;
        DrawSolar(foot, up, std::max(hip, 0.0f));
    }

    void DrawRidged(const PlanShape::Wing& wing, float upright, bool isMain) {
        const bool alongX = wing.Ridge == PlanShape::Axis::X;
        const vec2 middle = (wing.Low + wing.High) * 0.5f;
        const float half = alongX ? wing.High.y - middle.y : wing.High.x - middle.x, high = half * PITCH;
        // A point, by its position along the ridge, its horizontal distance from the ridge, and its height.
        const auto at = [&](float along, float side, float height) {
            return alongX ? vec3(along, height, middle.y + side) : vec3(middle.x + side, height, along);
        };
        // Reverses the corners of a face that would otherwise only be visible from its back.
        const auto turned = [&](std::vector<vec3> corners, bool reversed) {
            if (reversed != alongX) std::ranges::reverse(corners);
            return corners;
        };
        // The second end of a further wing lies inside the roof of the first wing. Its eaves end sooner than its ridge.
        const bool isFree[] = {true, isMain};
        const float walls[] = {alongX ? wing.Low.x : wing.Low.y, alongX ? wing.High.x : wing.High.y};
        const float wide = half + EAVES, low = m_top - EAVES * PITCH, top = m_top + high;
        const float ends[] = {walls[0] - EAVES, walls[1] + (isMain ? EAVES : -wide)};
        const float hipAt = (upright * high + EAVES * PITCH) / (high + EAVES * PITCH);  // hip foot, as share of slope
        const float hip = wide * (1 - hipAt), mount = low + (top - low) * hipAt;
        const float ridge[] = {ends[0] + hip, isMain ? ends[1] - hip : walls[1]};
        const bool opens = isMain && IsOpen();

        Faces& roof = m_parts[HousePart::Roof];
        // All slopes and hips as one layer, which is visible either from above or from below.
        const auto shell = [&](float lift, const Faces::MaterialPtr& material, bool fromBelow) {
            for (const float side : {1.0f, -1.0f}) {
                if (opens && side < 0) continue;  // the slope towards the street is left out
                std::vector<vec3> slope{at(ends[0], side * wide, low + lift)};
                if (hip > 0) slope.push_back(at(ends[0], side * hip, mount + lift));
                slope.push_back(at(ridge[0], 0, top + lift));
                slope.push_back(at(ridge[1], 0, top + lift));
                if (hip > 0 && isMain) slope.push_back(at(ends[1], side * hip, mount + lift));
                slope.push_back(at(ends[1], side * wide, low + lift));
                roof.Add(turned(slope, fromBelow == (side > 0)), material);
            }
            for (const int end : {0, 1})
                if (hip > 0 && isFree[end] && !opens)
                    roof.Add(turned({at(ends[end], -hip, mount + lift), at(ridge[end], 0, top + lift),
                                     at(ends[end], hip, mount + lift)},
                                    fromBelow == !end),
                             material);
        };
        shell(THICK, m_materials.Roof, false);
        shell(0, m_materials.Trim, true);

        const auto board = [&](vec3 from, vec3 to) {
            const vec3 up(0, THICK, 0);
            roof.AddSheet({from, from + up, to + up, to}, m_materials.Trim);
        };
        for (const float side : {1.0f, -1.0f}) {
            if (opens && side < 0) continue;
            board(at(ends[0], side * wide, low), at(ends[1], side * wide, low));
            for (const int end : {0, 1})
                if (isFree[end]) board(at(ends[end], side * wide, low), at(ends[end], side * hip, mount));
        }
        for (const int end : {0, 1}) {
            if (!isFree[end]) continue;
            if (hip > 0 && !opens) board(at(ends[end], hip, mount), at(ends[end], -hip, mount));
            // The gable wall reaches up to the hip. In an open roof, which has no hips, only its upright part is drawn.
            const float rest = opens ? half * (1 - upright) : std::max(hip - EAVES, 0.0f);
            const float a = walls[end], height = m_top + (half - rest) * PITCH;
            if (rest == half) continue;
            std::vector<vec3> gable{at(a, half, m_top), at(a, rest, height)};
            if (rest > 0) gable.push_back(at(a, -rest, height));
            gable.push_back(at(a, -half, m_top));
            m_parts[HousePart::Gables].Add(turned(gable, !end), m_wall);
        }
        if (opens) DrawAttic(wing, upright * high, high);
    }

    // Draws what is visible in an open roof: the lower storey of the attic, a ceiling, and the top storey.
    void DrawAttic(const PlanShape::Wing& wing, float uprightHeight, float high) {
        Faces& attic = m_parts[HousePart::Attic];
        const auto band = [&](float from, float to, const Faces::MaterialPtr& material) {
            // A corner of the roof at a certain height: 0 and 1 towards the street, 2 and 3 behind; right, then left.
            const auto at = [&](int corner, float height) {
                const float slope = height / PITCH, hip = std::max(0.0f, height - uprightHeight) / PITCH;
                return vec3(corner < 2 ? wing.Low.x + slope : wing.High.x - slope, m_top + height,
                            corner % 2 ? wing.High.y - hip : wing.Low.y + hip);
            };
            const auto side = [&](int left, int right) {
                attic.Add({at(right, from), at(left, from), at(left, to), at(right, to)}, material);
            };
            side(1, 0);
            if (to <= uprightHeight) return;
            side(3, 1);
            side(0, 2);
        };
        const auto storey = [&](float from, float to, const Faces::MaterialPtr& material) {
            if (uprightHeight > from && uprightHeight < to) {
                band(from, uprightHeight, material);
                band(uprightHeight, to, material);
            } else {
                band(from, to, material);
            }
        };
        const float ceiling = high * 0.52f;
        storey(0, ceiling - 0.2f, MaterialOf(m_look.Attic));
        storey(ceiling - 0.2f, ceiling + 0.2f, m_materials.Trim);
        storey(ceiling + 0.2f, high, MaterialOf(m_look.Top));
    }

    // --- Shed roof: one slope over the whole plan, low at the street

    float ShedHeight(float x) const { return m_top + (x - PlanShape::FRONT) * SHED_PITCH; }

    void DrawShed() {
        const auto slope = [&](vec2 low, vec2 high, float lift) {
            const auto at = [&](float x, float z) { return vec3(x, ShedHeight(x) + lift, z); };
            return std::vector{at(low.x, low.y), at(low.x, high.y), at(high.x, high.y), at(high.x, low.y)};
        };
        const auto walls = m_plan.Walls();
        for (const PlanShape::Wall& wall : walls) {
            const auto at = [](vec2 place, float height) { return vec3(place.x, height, place.y); };
            std::vector<vec3> corners{at(wall.From, m_top)};
            if (wall.From.x > PlanShape::FRONT) corners.push_back(at(wall.From, ShedHeight(wall.From.x)));
            if (wall.To.x > PlanShape::FRONT) corners.push_back(at(wall.To, ShedHeight(wall.To.x)));
            corners.push_back(at(wall.To, m_top));
            if (corners.size() > 2) m_parts[HousePart::Gables].Add(corners, m_wall);
        }
        if (IsOpen()) {
            const float ceiling = (PlanShape::FRONT + m_plan.Wings[0].High.x) / 2;
            for (const PlanShape::Wing& wing : m_plan.Wings)
                for (const auto& [from, to, material] :
                     {std::tuple(PlanShape::FRONT, ceiling, MaterialOf(m_look.Attic)),
                      std::tuple(ceiling, wing.High.x, MaterialOf(m_look.Top))}) {
                    const float low = std::max(from, wing.Low.x), high = std::min(to, wing.High.x);
                    if (low < high)
                        m_parts[HousePart::Attic].Add(slope({low, wing.Low.y}, {high, wing.High.y}, 0), material);
                }
            return;
        }
        Faces& roof = m_parts[HousePart::Roof];
        for (const PlanShape::Wing& wing : m_plan.Wings) {
            roof.Add(slope(wing.Low - EAVES, wing.High + EAVES, THICK), m_materials.Roof);
            auto below = slope(wing.Low - EAVES, wing.High + EAVES, 0);
            std::ranges::reverse(below);
            roof.Add(below, m_materials.Trim);
        }
        const auto edge = Around(walls, EAVES);
        for (std::size_t i = 0; i < edge.size(); ++i) {
            const vec2 a = edge[i], b = edge[(i + 1) % edge.size()];
            const float from = ShedHeight(a.x), to = ShedHeight(b.x);
            roof.Add({{a.x, from, a.y}, {a.x, from + THICK, a.y}, {b.x, to + THICK, b.y}, {b.x, to, b.y}},
                     m_materials.Trim);
        }
        const vec3 up = glm::normalize(vec3(1, SHED_PITCH, 0));
        const float x = m_plan.Wings[0].Low.x + 3;
        DrawSolar({x, ShedHeight(x) + THICK + 0.15f, 0}, up, 0);
    }

    // --- Flat roof with a parapet

    void DrawFlat() {
        Faces& roof = m_parts[HousePart::Roof];
        const auto walls = m_plan.Walls();
        const auto outer = Around(walls, 0.5f), inner = Around(walls, -0.3f), wall = Around(walls, 0);
        const float rim = m_top + 1, floor = m_top + 0.5f;
        const auto strip = [&](const std::vector<vec2>& from, float fromHeight, const std::vector<vec2>& to,
                               float toHeight) {
            for (std::size_t i = 0; i < from.size(); ++i) {
                const std::size_t next = (i + 1) % from.size();
                roof.Add({{from[i].x, fromHeight, from[i].y},
                          {to[i].x, toHeight, to[i].y},
                          {to[next].x, toHeight, to[next].y},
                          {from[next].x, fromHeight, from[next].y}},
                         m_materials.Trim);
            }
        };
        strip(wall, m_top, outer, m_top);
        strip(outer, m_top, outer, rim);
        strip(outer, rim, inner, rim);
        strip(inner, rim, inner, floor);
        for (const PlanShape::Wing& wing : m_plan.Wings)
            roof.AddBox({wing.Low.x + 0.3f, floor, wing.Low.y + 0.3f},
                        {wing.High.x - wing.Low.x - 0.6f, 0, wing.High.y - wing.Low.y - 0.6f}, m_materials.Flat,
                        "bfklr");
        const vec3 up = glm::normalize(vec3(1, 0.5f, 0));
        DrawSolar({m_plan.Wings[0].Low.x + 3, floor + 0.6f, 0}, up, 0);
    }

    // The corners of the plan, moved outwards by `out`.
    static std::vector<vec2> Around(const std::vector<PlanShape::Wall>& walls, float out) {
        std::vector<vec2> corners;
        for (std::size_t i = 0; i < walls.size(); ++i)
            corners.push_back(walls[i].From +
                              out * (walls[i].Outwards() + walls[(i + walls.size() - 1) % walls.size()].Outwards()));
        return corners;
    }

    // --- Solar modules side by side over the widest wall that the first wing turns to the street

    void DrawSolar(vec3 foot, vec3 up, float hip) {
        float from = 0, to = 0;
        for (const PlanShape::Wall& wall : m_plan.Walls())
            if (wall.From.x == m_plan.Wings[0].Low.x && wall.FacesStreet() && wall.Length() > to - from) {
                from = wall.To.y;
                to = wall.From.y;
            }
        from = std::max(from, m_plan.Wings[0].Low.y + hip) + 1;
        to = std::min(to, m_plan.Wings[0].High.y - hip) - 1;
        const float wide = MODULE.x + 0.2f;
        const int count = std::min(4, int((to - from) / wide));
        const float middle = (from + to) / 2, half = float(count) * wide / 2;
        m_solar = {middle - half, middle + half};
        float z = middle + half - 0.1f;
        for (int i = 0; i < count; ++i, z -= wide) {
            const vec3 left(foot.x, foot.y, z), right = left - vec3(0, 0, MODULE.x), rise = up * MODULE.y;
            m_parts[HousePart::Solar].AddPicture({left, left + rise, right + rise, right},
                                                 m_look.Solar ? m_materials.SolarOn : m_materials.SolarOff);
        }
    }

    // --- Windows in the slope above a wall, beside the solar modules

    void DrawWindows(const PlanShape::Wall& wall, const PlanShape::Wing& wing) {
        constexpr float LEAST = WIDE + 0.8f, MOST_FOR_ONE = 16;
        const PlanShape::Wing& main = m_plan.Wings[0];
        const bool isMain = &wing == &main, isAtStreet = isMain && wall.FacesStreet();
        if (isAtStreet && IsOpen()) return;  // this slope is left out

        // The free stretch along the wall. The slope becomes narrower towards a hip, and wider towards a valley.
        const int along = isMain ? 1 : 0;
        const float half = (isMain ? main.High.x - main.Low.x : wing.High.y - wing.Low.y) / 2;
        const float hip = std::max(FAR - m_upright * half, 0.0f);
        float from = std::min(wall.From[along], wall.To[along]), to = std::max(wall.From[along], wall.To[along]);
        if (!isMain) to = std::min(to, main.Low.x);
        from += from == wing.Low[along] ? hip : -NEAR;
        to += to == wing.High[along] ? -hip : NEAR;

        const auto gap = [&](float low, float high) {
            const float middle = (low + high) / 2, room = high - low;
            if (room > MOST_FOR_ONE)
                for (const float sign : {1.0f, -1.0f}) DrawWindow(wall, middle + sign * room / 3);
            else if (room > LEAST)
                DrawWindow(wall, middle);
        };
        if (!isAtStreet) return gap(from, to);
        gap(from, std::min(to, m_solar.x));
        gap(std::max(from, m_solar.y), to);
    }

    // Draws a window whose middle has this coordinate along the wall.
    void DrawWindow(const PlanShape::Wall& wall, float middle) {
        constexpr float STANDS_OUT = 0.25f, FRAME = 0.3f;
        const bool isShed = m_look.Roof == Dachtypen::Schraegdach;
        const float pitch = isShed ? SHED_PITCH : PITCH, foot = (isShed ? ShedHeight(wall.From.x) : m_top) + THICK;
        const vec2 start = wall.From.x == wall.To.x ? vec2(wall.From.x, middle) : vec2(middle, wall.From.y);
        // A corner, by its position along the wall and its distance from it.
        const auto at = [&](vec2 corner, float above) {
            const vec2 place = start + wall.Direction() * corner.x - wall.Outwards() * corner.y;
            return vec3(place.x, foot + corner.y * pitch + above, place.y);
        };
        const auto top = [&](vec2 corner) { return at(corner, STANDS_OUT); };
        Faces& faces = m_parts[RoofWindowsOf(wall.Side)];
        const auto& frame = m_materials.Windows.Frames[m_look.RoofWindows[std::size_t(wall.Side - 'A')]];
        const vec2 corners[] = {{-WIDE / 2, NEAR}, {-WIDE / 2, FAR}, {WIDE / 2, FAR}, {WIDE / 2, NEAR}};
        const vec2 centre(0, (NEAR + FAR) / 2);
        vec2 pane[4];
        for (int i = 0; i < 4; ++i) pane[i] = corners[i] + glm::sign(centre - corners[i]) * FRAME;
        for (int i = 0; i < 4; ++i) {
            const int next = (i + 1) % 4;
            faces.Add({at(corners[next], 0), top(corners[next]), top(corners[i]), at(corners[i], 0)}, frame);
            faces.Add({top(corners[i]), top(corners[next]), top(pane[next]), top(pane[i])}, frame);
        }
        faces.AddPicture({top(pane[0]), top(pane[1]), top(pane[2]), top(pane[3])}, m_materials.Windows.Pane);
    }

    static constexpr vec2 MODULE{3.2f, 4.8f};                  // size of a solar module
    static constexpr float WIDE = 2.6f, NEAR = 2.4f, FAR = 5;  // of a window: width, horizontal distances from the wall

    const HouseLook& m_look;
    const PlanShape& m_plan;
    const Faces::MaterialPtr& m_wall;
    HouseParts& m_parts;
    const float m_top = m_look.EavesHeight();
    const RoofMaterials m_materials;
    float m_upright = 1;  // see DrawRidged()
    vec2 m_solar{0};      // the stretch along the street that the solar modules cover
};

}

void DrawRoof(const HouseLook& look, const Faces::MaterialPtr& walls, HouseParts& parts) {
    RoofDrawing(look, walls, parts).Draw();
}
