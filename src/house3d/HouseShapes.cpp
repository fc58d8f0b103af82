#include "house3d/HouseShapes.h"

#include "base/I18n.h"
#include "engine/resources/Load.h"
#include "engine/resources/TextLayout.h"
#include "house3d/PlantShapes.h"
#include "house3d/Roofs.h"
#include "house3d/Surroundings.h"
#include "house3d/WindowMaterials.h"

namespace {

constexpr float FLOOR = PlanShape::GROUND_FLOOR;
constexpr float SILL = 2.6f, WINDOW = 3.9f;  // height of a window sill above the floor, height of a window
constexpr float FRAME = 0.3f;
constexpr vec2 DOOR{3, 6.1f};
constexpr float SIGN = 1.12f;  // radius of a storey sign

struct HouseMaterials {
    Faces::MaterialPtr Trim = Load<Material>("House/trim"), Stone = Load<Material>("House/stone");
    Faces::MaterialPtr Zinc = Load<Material>("House/zinc");
    Faces::MaterialPtr Door = Load<Material>("House/door"), DoorGlass = Load<Material>("House/door_glass");
    Faces::MaterialPtr Metal = Load<Material>("House/metal"), Plate = Load<Material>("House/number");
    Faces::MaterialPtr Sign = Load<Material>("House/sign"), SignEdge = Load<Material>("House/sign_edge");
    Faces::MaterialPtr Floor = Load<Material>("House/floor"), Inside = Load<Material>("Materials/innen");
    Faces::MaterialPtr Bricks = Load<Material>("House/bricks"), Wool = Load<Material>("House/wool");
    Faces::MaterialPtr Concrete = Load<Material>("House/concrete"), Oak = Load<Material>("House/oak");
    Faces::MaterialPtr Timber = Load<Material>("House/timber");
    WindowMaterials Windows;
    EnumTable<Heat, Faces::MaterialPtr> Heats{
        {Load<Material>("Materials/grey_keller"), Load<Material>("Materials/warmColor"),
         Load<Material>("Materials/coldColor"), Load<Material>("Materials/glass_keller")}};
};

Faces::MaterialPtr FacadeOf(HausTypologie year) {
    static constexpr EnumTable<HausTypologie, const char*> YEARS(
        {"bis1900", "bis1948", "bis1957", "bis1968", "bis1978", "bis1983", "bis1994", "ab1995"});
    return Load<Material>(std::string("Materials/Baujahre/") + YEARS[year]);
}

// A window, by its position and width along the wall.
struct Opening {
    float Middle, Width;
    int Casements = 2;
    bool IsOverDoor = false;  // on the ground floor, the door itself is in its place

    float From() const { return Middle - Width / 2; }
    float To() const { return Middle + Width / 2; }
};

bool HasDoor(const PlanShape& plan, const PlanShape::Wall& wall) {
    return wall.FacesStreet() && wall.From.x == PlanShape::FRONT && plan.Door < wall.From.y && plan.Door > wall.To.y;
}

// The windows of a wall, from its beginning on.
std::vector<Opening> OpeningsOf(const PlanShape& plan, const PlanShape::Wall& wall) {
    const float wide = wall.Length();
    if (HasDoor(plan, wall)) {
        const float door = wall.From.y - plan.Door;
        const Opening over{.Middle = door, .Width = 2.3f, .Casements = 1, .IsOverDoor = true};
        if (wide > 30) return {{5.4f, 4.4f}, {15.4f, 4.4f}, {25.4f, 4.4f}, over};
        if (wide <= 12) return {over};
        if (door > wide / 2) return {{(door - 1.6f) / 2, 5.2f, 3}, over};
        return {over, {(wide + door + 5.1f) / 2, 4.6f, 3}};
    }
    if (wide < 11.5f) return {{wide / 2, 4.4f}};
    if (wide < 14) return {{wide * 0.23f, 3.4f}, {wide * 0.77f, 3.4f}};
    if (wide < 18) return {{wide * 0.27f, 4}, {wide * 0.73f, 4}};
    if (wide < 25) return {{wide * 0.24f, 5.2f, 3}, {wide * 0.76f, 5.2f, 3}};
    if (wide < 30) return {{wide * 0.2f, 4}, {wide * 0.8f, 4}};
    return {{wide * 0.13f, 4}, {wide * 0.37f, 4}, {wide * 0.63f, 4}, {wide * 0.87f, 4}};
}

class HouseDrawing {
public:
    explicit HouseDrawing(const HouseLook& look) : m_look(look), m_plan(look.Plan()), m_walls(m_plan.Walls()) {}

    HouseParts Draw() {
        switch (m_look.DrawnAs) {
            case PictureMode::Whole: DrawWhole(); break;
            case PictureMode::FromAbove: DrawFromAbove(); break;
            case PictureMode::CutOpen: DrawCutOpen(); break;
            case PictureMode::Plant: DrawPlant(m_parts); return std::move(m_parts);
        }
        DrawGarden(m_look, m_parts);
        DrawNeighbours(m_look, m_parts);
        return std::move(m_parts);
    }

private:
    // The height in the picture of a point on a storey; 0 is the ground floor. `up` is its height above the floor in a
    // storey of the usual height: windows and the door are stretched with their storey, signs only move.
    float HeightAt(int storey, float up) const {
        return FLOOR + m_look.StoreyHeight * (float(storey) + up / PlanShape::STOREY);
    }
    // Adds a box on a storey; low.y counts from the floor there.
    void AddBox(Faces& faces, int storey, vec3 low, vec3 size, const Faces::MaterialPtr& material,
                std::string_view without = "") const {
        const float foot = HeightAt(storey, low.y), top = HeightAt(storey, low.y + size.y);
        faces.AddBox({low.x, foot, low.z}, {size.x, top - foot, size.z}, material, without);
    }

    const Faces::MaterialPtr& FacadeOn(char side) const {
        const Faces::MaterialPtr& own = m_look.Facades[std::size_t(side - 'A')];
        return own && m_look.Walls == Heat::AsBuilt ? own : m_facade;
    }

    void DrawWhole() {
        for (const PlanShape::Wall& wall : m_walls) {
            const auto openings = OpeningsOf(m_plan, wall);
            for (int storey = 0; storey < m_look.Storeys; ++storey) DrawWall(wall, storey, openings);
            if (wall.FacesStreet()) DrawDrain(wall);
        }
        for (const PlanShape::Wing& wing : m_plan.Wings) {
            const vec3 low(wing.Low.x + 0.15f, FLOOR - m_look.CellarHeight, wing.Low.y + 0.15f);
            m_parts[HousePart::Cellar].AddBox(low,
                                              {wing.High.x - 0.15f - low.x, FLOOR - low.y, wing.High.y - 0.15f - low.z},
                                              m_materials.Heats[m_look.Cellar], "tb");
            if (m_look.Cellar == Heat::Glass)  // the slab of the ground floor, visible through the glass
                m_parts[HousePart::Cellar].AddBox(low + vec3(0, -low.y + 3.3f, 0),
                                                  {wing.High.x - 0.15f - low.x, 0.2f, wing.High.y - 0.15f - low.z},
                                                  m_materials.Concrete, "t");
        }
        DrawRoof(m_look, m_facade, m_parts);
        DrawEntrance();
        if (m_look.Storeys <= HouseLook::MOST_STOREYS_WITH_SIGNS) DrawSigns();
    }

    // Draws a wall with its windows. The faces between the windows form a grid, so that they share all their corners.
    void DrawWall(const PlanShape::Wall& wall, int storey, const std::vector<Opening>& openings) {
        const vec2 right = wall.Direction(), out = wall.Outwards();
        const auto at = [&](float along, float up, float outwards = 0) {
            const vec2 place = wall.From + right * along + out * outwards;
            return vec3(place.x, HeightAt(storey, up), place.y);
        };
        Faces& faces = m_parts[HousePart::Walls];
        const auto field = [&](float from, float low, float to, float high) {
            faces.Add({at(from, low), at(from, high), at(to, high), at(to, low)}, FacadeOn(wall.Side));
        };
        float from = 0;
        const auto column = [&](float to, bool isOpen) {
            field(from, 0, to, SILL);
            if (!isOpen) field(from, SILL, to, SILL + WINDOW);
            field(from, SILL + WINDOW, to, PlanShape::STOREY);
            from = to;
        };
        for (const Opening& opening : openings) {
            const bool isDoor = storey == 0 && opening.IsOverDoor;  // drawn in front of the closed wall
            column(opening.From(), false);
            column(opening.To(), !isDoor);
            if (!isDoor) DrawWindow(at, wall.Side, opening);
        }
        column(wall.Length(), false);
        if (m_look.Timbered && m_look.Walls == Heat::AsBuilt) DrawTimber(at, wall.Length(), openings);
    }

    // Draws the timber frame: rails along the wall, posts at its ends and beside its windows, and a brace in each panel
    // that is wide enough.
    template <class At>
    void DrawTimber(const At& at, float wide, const std::vector<Opening>& openings) {
        constexpr float THICK = 0.5f, HALF = THICK / 2, STANDS_OUT = 0.08f, NARROW = 1.5f;
        constexpr float RAIL = SILL - 0.25f - HALF, LINTEL = SILL + WINDOW + HALF;  // below and above a window
        const auto beam = [&](vec2 from, vec2 to) {
            const vec2 along = glm::normalize(to - from) * HALF, across(-along.y, along.x);
            std::vector<vec3> corners;
            for (const vec2 corner : {from - across, from + across, to + across, to - across})
                corners.push_back(at(corner.x, corner.y, STANDS_OUT));
            m_parts[HousePart::Walls].Add(corners, m_materials.Timber);
        };
        for (const float height : {HALF, RAIL, LINTEL, PlanShape::STOREY - HALF}) beam({0, height}, {wide, height});
        std::vector<float> posts{HALF};
        for (const Opening& opening : openings) {
            posts.push_back(opening.From() - HALF);
            posts.push_back(opening.To() + HALF);
        }
        posts.push_back(wide - HALF);
        for (std::size_t i = 0; i < posts.size(); ++i) {
            beam({posts[i], 0}, {posts[i], PlanShape::STOREY});
            if (i % 2 == 0 || posts[i] - posts[i - 1] < NARROW) continue;  // a window, or no room for a brace
            const bool leans = posts[i] < wide / 2;
            beam({posts[leans ? i - 1 : i], LINTEL}, {posts[leans ? i : i - 1], HALF});
        }
    }

    template <class At>
    void DrawWindow(const At& at, char side, const Opening& opening) {
        constexpr float DEEP = -0.55f, LOW = SILL, HIGH = SILL + WINDOW;
        const float from = opening.From(), to = opening.To();
        Faces& wall = m_parts[HousePart::Walls];
        wall.Add({at(from, LOW), at(from, HIGH), at(from, HIGH, DEEP), at(from, LOW, DEEP)}, m_materials.Trim);
        wall.Add({at(to, LOW, DEEP), at(to, HIGH, DEEP), at(to, HIGH), at(to, LOW)}, m_materials.Trim);
        wall.Add({at(from, HIGH), at(to, HIGH), at(to, HIGH, DEEP), at(from, HIGH, DEEP)}, m_materials.Trim);
        const vec3 a = at(from - 0.25f, LOW - 0.25f, DEEP), b = at(to + 0.25f, LOW, 0.3f);
        wall.AddBox(glm::min(a, b), glm::abs(b - a), m_materials.Stone);

        Faces& window = m_parts[WindowsOf(side)];
        const auto& frame = m_materials.Windows.Frames[m_look.Windows[std::size_t(side - 'A')]];
        const auto bar = [&](float left, float low, float right, float high) {
            constexpr float FRONT = DEEP + 0.08f;
            window.Add({at(left, low, FRONT), at(left, high, FRONT), at(right, high, FRONT), at(right, low, FRONT)},
                       frame);
        };
        const float casement = opening.Width / float(opening.Casements);
        for (int i = 0; i < opening.Casements; ++i) {
            const float left = from + casement * float(i), right = left + casement;
            bar(left, LOW, left + FRAME, HIGH);
            bar(right - FRAME, LOW, right, HIGH);
            bar(left + FRAME, LOW, right - FRAME, LOW + FRAME);
            bar(left + FRAME, HIGH - FRAME, right - FRAME, HIGH);
            window.AddPicture({at(left, LOW, DEEP), at(left, HIGH, DEEP), at(right, HIGH, DEEP), at(right, LOW, DEEP)},
                              m_materials.Windows.Pane);
        }
    }

    // Draws a downpipe at the left end of a wall, from the eaves to the ground.
    void DrawDrain(const PlanShape::Wall& wall) {
        const float low = m_look.GroundHeight(), high = m_look.EavesHeight() - 0.6f;
        m_parts[HousePart::Walls].AddBox({wall.From.x - 0.27f, low, wall.From.y - 0.52f}, {0.24f, high - low, 0.24f},
                                         m_materials.Zinc, "b");
    }

    void DrawEntrance() {
        constexpr float FRONT = PlanShape::FRONT;
        const float leaf = m_plan.Door - DOOR.x / 2, ground = m_look.GroundHeight();
        Faces& faces = m_parts[HousePart::Entrance];
        AddBox(faces, 0, {FRONT - 0.25f, 0, leaf}, {0.25f, DOOR.y, DOOR.x}, m_materials.Door, "bk");
        AddBox(faces, 0, {FRONT - 0.29f, 1, leaf + 1.86f}, {0.04f, 4.5f, 0.66f}, m_materials.DoorGlass, "bk");
        AddBox(faces, 0, {FRONT - 0.45f, 2.45f, leaf + 0.22f}, {0.2f, 0.7f, 0.14f}, m_materials.Metal, "k");
        AddBox(faces, 0, {FRONT - 2.3f, DOOR.y, leaf - 0.9f}, {2.3f, 0.45f, 4.8f}, m_materials.Trim, "k");
        faces.AddBox({FRONT - 3, ground - 1, leaf - 0.6f}, {3, FLOOR - ground + 1, 4.2f}, m_materials.Stone, "bk");
        if (FLOOR - ground > 0.5f)  // a second step
            faces.AddBox({FRONT - 4.2f, ground - 1, leaf - 0.6f}, {1.2f, (FLOOR - ground) / 2 + 1, 4.2f},
                         m_materials.Stone, "bk");
        if (m_look.Number.empty()) return;
        // Height of the largest letter, and total of the letter heights that fit between the door and the corner.
        constexpr float HIGH = 0.9f, ROOM = 3.6f;
        const TextLayout number(m_look.Number, Load<Font>("Fonts/TAHOMA"));
        const auto count = float(number.Letters().size());
        const float letters = std::min(HIGH, ROOM / count), wide = 0.5f + 0.6f * letters * count, high = letters + 0.4f;
        const vec3 middle(FRONT - 0.1f, HeightAt(0, 4.6f), m_plan.Door + 2.9f);
        faces.AddBox(middle - vec3(-0.02f, high / 2, wide / 2), {0.08f, high, wide}, m_materials.Plate, "k");
        Write(faces, number, middle, letters);
    }

    // Writes a line of text on a wall that faces the street, centred at `middle`.
    static void Write(Faces& faces, const TextLayout& line, vec3 middle, float height) {
        constexpr float PIXELS = 64;
        constexpr int AROUND = 16;  // transparent border of a letter, wide enough for small mip maps
        if (!line.MainFont()) return;
        vec2 pen(-line.Width() / 2, (line.MainFont()->Descent() - line.MainFont()->Ascent()) / 2);
        for (const TextLayout::Letter& letter : line.Letters()) {
            const Font::Letter drawn = letter.Font->Draw(letter.Glyph, PIXELS);
            const glm::ivec2 pixels = drawn.Image.Size() + 2 * AROUND;
            Picture picture(pixels.x, pixels.y);
            for (int y = 0; y < drawn.Image.Height(); ++y)
                for (int x = 0; x < drawn.Image.Width(); ++x) picture.Set(x + AROUND, y + AROUND, drawn.Image.At(x, y));
            const auto material = std::make_shared<Material>(*Load<Material>("Fonts/Font_Mat"));
            material->Texture = std::make_shared<Texture>(std::move(picture));
            const auto at = [&](int x, int y) {
                const vec2 place = (pen + vec2(drawn.Offset - AROUND + glm::ivec2(x, y)) / PIXELS) * height;
                return middle + vec3(0, place.y, -place.x);
            };
            faces.AddPicture({at(0, 0), at(0, pixels.y), at(pixels.x, pixels.y), at(pixels.x, 0)}, material);
            pen.x += letter.Advance;
        }
    }

    // Draws a sign for each storey and the cellar, between the windows of the first street-side wall that has two.
    void DrawSigns() {
        const std::string language = I18n_String("", "_en").Text();
        for (const PlanShape::Wall& wall : m_walls) {
            const auto openings = OpeningsOf(m_plan, wall);
            if (!wall.FacesStreet() || openings.size() < 2) continue;
            // The canopy of the door is wider than the window above it, and would hide a sign close to that window.
            const float door = openings[0].IsOverDoor ? 2.2f : 0;
            const float z = wall.From.y - (openings[0].To() + door + openings[1].From()) / 2, x = wall.From.x - 0.12f;
            if (m_look.Cellar != Heat::Glass)
                DrawSign({x, std::max(3.7f, m_look.GroundHeight() + SIGN), z}, "11" + language);
            for (int i = 0; i < m_look.Storeys; ++i)
                DrawSign({x, HeightAt(i, 5.6f), z}, i ? "0" + std::to_string(i) : "10" + language);
            return;
        }
    }

    void DrawSign(vec3 middle, const std::string& picture) {
        Faces& faces = m_parts[HousePart::Signs];
        const auto disc = [&](float radius, float before, const Faces::MaterialPtr& material) {
            std::vector<vec3> corners;
            for (int i = 0; i < 32; ++i) {
                const float angle = glm::radians(360.0f / 32 * float(i));
                corners.push_back(middle + vec3(-before, radius * std::sin(angle), radius * std::cos(angle)));
            }
            faces.Add(corners, material);
        };
        disc(SIGN, 0, m_materials.SignEdge);
        disc(0.99f, 0.03f, m_materials.Sign);
        const vec3 left = middle + vec3(-0.06f, -0.62f, 0.62f), right = left - vec3(0, 0, 1.24f), up(0, 1.24f, 0);
        const auto letters = std::make_shared<Material>();
        letters->Look = Finish::Unlit;
        letters->Texture = Load<Texture>("Prefabs/Houses/Etagen/" + picture);
        faces.AddPicture({left, left + up, right + up, right}, letters);
    }

    // Draws floor and walls of the ground floor, without a ceiling.
    void DrawFromAbove() {
        constexpr float THICK = 0.9f;
        Faces& inside = m_parts[HousePart::Inside];
        for (const PlanShape::Wing& wing : m_plan.Wings)
            inside.AddBox({wing.Low.x, FLOOR - 0.2f, wing.Low.y},  // top slightly above the ground, against z-fighting
                          {wing.High.x - wing.Low.x, 0.3f, wing.High.y - wing.Low.y}, m_materials.Floor, "b");
        for (std::size_t i = 0; i < m_walls.size(); ++i) {
            const auto block = [&](vec2 a, vec2 b) {
                const vec2 low = glm::min(a, b), size = glm::abs(b - a);
                inside.AddBox({low.x, FLOOR, low.y}, {size.x, m_look.StoreyHeight, size.y}, m_materials.Inside, "b");
            };
            // The second block fills the corner, which lies outside both walls where the plan turns inwards.
            const PlanShape::Wall &wall = m_walls[i], &next = m_walls[(i + 1) % m_walls.size()];
            const vec2 deep = -wall.Outwards() * THICK;
            block(wall.From, wall.To + deep);
            block(wall.To, wall.To + deep - next.Outwards() * THICK);
        }
    }

    // Draws the roof, and the layers of all ceilings and of the outermost wall on the right.
    void DrawCutOpen() {
        constexpr float TOP = PlanShape::STOREY - 1.1f;  // of a wall, above the floor
        const PlanShape::Wall wall = m_plan.WallOf(m_plan.TouchedBy(NebengebaeudeTyp::Right));
        const auto openings = OpeningsOf(m_plan, wall);
        for (int storey = 0; storey <= m_look.Storeys; ++storey) {
            const auto layer = [&](vec3 low, vec3 high, const Faces::MaterialPtr& material) {
                AddBox(m_parts[HousePart::Walls], storey, low, high - low, material);
            };
            for (const PlanShape::Wing& wing : m_plan.Wings) {
                const vec3 low(wing.Low.x, 0, wing.Low.y + 0.1f), high(wing.High.x, 0, wing.High.y - 0.1f);
                layer(low - vec3(0, 1.1f, 0), high - vec3(0, 0.45f, 0), m_materials.Concrete);
                layer(low - vec3(0, 0.45f, 0), high - vec3(0, 0.15f, 0), m_materials.Wool);
                layer(low - vec3(0, 0.15f, 0), high, m_materials.Oak);
            }
            if (storey == m_look.Storeys) break;
            float inwards = wall.From.y;
            for (const auto& [thick, material] :
                 {std::pair(0.2f, FacadeOn(wall.Side)), std::pair(1.15f, m_materials.Bricks),
                  std::pair(0.2f, m_materials.Inside)}) {
                const auto piece = [&, thick = thick, material = material](float from, float to, float low,
                                                                           float high) {
                    layer({wall.From.x + from, low, inwards}, {wall.From.x + to, high, inwards + thick}, material);
                };
                float from = 0;
                for (const Opening& opening : openings) {
                    piece(from, opening.From(), 0, TOP);
                    piece(opening.From(), opening.To(), 0, SILL);
                    piece(opening.From(), opening.To(), SILL + 3.7f, TOP);
                    from = opening.To();
                }
                piece(from, wall.Length(), 0, TOP);
                inwards += thick;
            }
            for (const Opening& opening : openings)
                layer({wall.From.x + opening.From(), SILL, wall.From.y + 0.4f},
                      {wall.From.x + opening.To(), SILL + 3.7f, wall.From.y + 0.6f}, m_materials.Windows.Glass);
        }
        DrawRoof(m_look, m_facade, m_parts);
    }

    const HouseLook& m_look;
    const PlanShape& m_plan;
    const std::vector<PlanShape::Wall> m_walls;
    const HouseMaterials m_materials;
    const Faces::MaterialPtr m_facade =
        m_look.Walls == Heat::AsBuilt ? FacadeOf(m_look.AgeClass) : m_materials.Heats[m_look.Walls];
    HouseParts m_parts;
};

}

HouseParts DrawHouse(const HouseLook& look) { return HouseDrawing(look).Draw(); }
