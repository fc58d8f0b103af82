#include "editor/KameraMovement.h"

#include "data/DataManager.h"
#include "editor/Lengths.h"
#include "editor/RoomManager.h"
#include "engine/base/Areas.h"
#include "model/Raum.h"
#include "view/PlanView.h"

REGISTER_COMPONENT(KameraMovement)

namespace {

constexpr float ABOVE = 30, CELLS = 5;  // plan: height of the camera in metres, and cells from the centre to the edge
constexpr float NEAREST = 1, FARTHEST = 80;            // zoom limits: metres from the centre to the edge, in 3D degrees
constexpr float EDGE = 0.5f;                           // margin around the storey in `FillWithStorey`, in metres
constexpr float BESIDE_HOUSE = 60, ABOVE_HOUSE = 152;  // margins for controls in 3D, in canvas units
constexpr float FIELD_OF_VIEW = 20, SMALLEST = 4;  // 3D: degrees, and the least radius in metres that fills the picture

float FloorOf(int storey) { return float((storey - 1) * STOREY_HEIGHT); }

struct Extent {
    vec3 Low{0}, High{0};
    vec3 Middle() const { return (Low + High) / 2.0f; }
    vec3 Size() const { return High - Low; }
};

// The bounding box of the open house, of one storey, or of one room.
Extent ExtentOf(std::optional<int> number = std::nullopt, const Raum* only = nullptr) {
    Extent extent;
    bool first = true;
    if (!DataManager::Current_Haus) return extent;
    for (const Geschoss& storey : DataManager::Current_Haus->Geschosse) {
        if (number && storey.SortNum != *number) continue;
        for (const PlanRoom& room : storey.Plan()) {
            if (only && room.Id != only->UUID) continue;
            for (const PlanWall& wall : room.Walls)
                for (const Decimal& end : {wall.Low, wall.High}) {
                    const Vector3d place = wall.At(end, wall.Line);
                    const vec3 point(float(place.x), FloorOf(storey.SortNum), float(place.z));
                    extent.Low = first ? point : glm::min(extent.Low, point);
                    extent.High = first ? point : glm::max(extent.High, point);
                    first = false;
                }
        }
    }
    extent.High.y += float(STOREY_HEIGHT);
    return extent;
}

float TileSize() { return float(RoomManager::Instance()->Grid() + WALL_THICKNESS); }

// The part of the plan that the user needs to see: all storeys, so that they stay in their places when he changes
// between them, with tiles and dimension lines. An empty storey has its only tile at the origin.
class RequiredArea {
public:
    RequiredArea() {
        const Geschoss* const storey = DataManager::Current_Haus->getGeschoss(RoomManager::Instance()->Storey);
        if (!storey || storey->Raeume.empty()) {
            m_extent.Low = glm::min(m_extent.Low, vec3(0));
            m_extent.High = glm::max(m_extent.High, vec3(0));
        }
    }
    Area SeenAt(float unit) const {  // result in metres; `unit` is the size of a canvas unit
        const vec2 low(m_extent.Low.x, m_extent.Low.z), high(m_extent.High.x, m_extent.High.z);
        const float lines = Lengths::FromHouse(unit, true);
        return Between(low - lines, high + vec2(lines, m_tile));
    }

private:
    float m_tile = TileSize();
    Extent m_extent = ExtentOf();
};

// The part of the plan that controls and the texts of dimension lines leave free, in canvas units times `unit`.
Area Free(vec2 middle, vec2 size, float unit) {
    static constexpr struct {
        vec2 lowerLeft, upperRight;  // margins in canvas units
    } USUAL{{95, 105}, {95, 162}}, BESIDE_KINDS{{132, 105}, {95, 162}};
    const bool places = RoomManager::Instance()->Tool == KonstruktionsModi::Bauteile;  // has buttons on the left
    const auto& [low, high] = places ? BESIDE_KINDS : USUAL;
    return {middle + (low - size / 2.0f) * unit, (size - low - high) * unit};
}

}

void KameraMovement::OnCreate() {
    GenericSingleton::OnCreate();
    const auto make = [&](const char* name) {
        const Ref<Object> object = Scene::New(name);
        object->SetParent(&Host(), Keep::Local);
        return object->Add<Camera>();
    };
    Cam2D = make("Cam1");
    Cam2D->Orthographic = true;
    Cam2D->Host().SetRotation(RotationOf({90, 0, 0}));
    Cam3D = make("Cam2");
    Cam3D->FieldOfView = FIELD_OF_VIEW;
    RoomManager::Instance()->OnChange.Add(this, &KameraMovement::FollowMode);
    FollowMode();
}

void KameraMovement::FollowMode() {
    const Ref<RoomManager> editor = RoomManager::Instance();
    constexpr std::pair<Filter, int> LAYERS[] = {{Filter::Heizungen, Seen::Heizung},
                                                 {Filter::Leitungen, Seen::Leitung},
                                                 {Filter::Fenster, Seen::Fenster},
                                                 {Filter::Tueren, Seen::Tuer},
                                                 {Filter::Waende, Seen::Wand},
                                                 {Filter::Decken, Seen::Decke},
                                                 {Filter::Beschriftung, Seen::Beschriftung}};
    Layers seen = Layers::All();
    for (const auto& [filter, layer] : LAYERS)
        if (!editor->Shows(filter)) seen = seen.Without(layer);
    Cam3D->Layers = seen;

    const SceneMode mode = editor->Mode, before = std::exchange(m_mode, mode);
    if (mode == before) return;
    const bool plan = mode != SceneMode::Raum3D;
    Cam2D->Enabled = plan;
    Cam2D->Host().Tag = plan ? "MainCamera" : "";
    Cam3D->Enabled = !plan;
    Cam3D->Host().Tag = plan ? "" : "MainCamera";
    if (!plan)
        Reset3DCam();
    else if (before == SceneMode::Raum3D)
        Reset2DCam();
    else if (mode == SceneMode::RaumGrundriss)
        UndoReveal();  // there are tiles on all sides of the house
}

std::optional<vec3> KameraMovement::Ground(vec2 pixel, float height) const {
    const Ray ray = Current()->Ray(pixel);
    if (ray.Direction.y > -0.01f) return std::nullopt;
    return ray.At((height - ray.Origin.y) / ray.Direction.y);
}

// Measures the movement at the centre of the picture, wherever the finger is: near the horizon, a pixel covers miles.
void KameraMovement::Drag(vec2 from, vec2 to) {
    constexpr float STEP = 10;  // pixels
    const float steps = glm::length(to - from) / STEP;
    if (steps == 0) return;
    m_moved = Moved::ByUser;
    const vec2 middle = Current()->Pixels().Centre();
    const auto before = Ground(middle), after = Ground(middle + (to - from) / steps);
    Object& camera = Current()->Host();
    if (before && after) camera.SetPosition(camera.Position() + (*before - *after) * steps);
    KeepInSight();
}

void KameraMovement::Pinch(vec2 pixel, float times) {
    const Ref<Camera> camera = Current();
    const float before = camera->PixelSize();
    m_moved = Moved::ByUser;
    Property<float>& zoom = *camera->Orthographic ? camera->HalfHeight : camera->FieldOfView;
    zoom = glm::clamp(*zoom / times, NEAREST, FARTHEST);
    const vec2 middle = camera->Pixels().Centre();
    Drag(middle + (pixel - middle) * (before / camera->PixelSize()), pixel);
}

void KameraMovement::Turn(float degrees) {
    m_moved = Moved::ByUser;
    Cam3D->Host().RotateAbout(ExtentOf().Middle(), {0, 1, 0}, degrees);
}

void KameraMovement::Reveal(const PlanRect& place, const Area& part, float around) {
    const float height = FloorOf(RoomManager::Instance()->Storey) + float(WALL_HEIGHT / 2);
    const Area seen = Current()->ToScreenSpace(
        Box::Between({float(place.Left), height, float(place.Low)}, {float(place.Right), height, float(place.High)}));
    const vec2 spare = (part.Size - seen.Size) / 2.0f, free = glm::clamp(spare, vec2(0), vec2(around));
    if (Contains({part.Low + free, part.Size - 2.0f * free}, seen)) return;
    if (m_moved == Moved::No) m_moved = Moved::ToReveal;
    // If the view moves, it leaves up to an eighth of the part free beyond that. `play` is how far the place may then
    // be from the middle. A place that is too large fills the part, but in 3D, the corners of its box may be empty.
    const vec2 beyond = spare - glm::clamp(spare, vec2(0), part.Size / 8.0f + around);
    const vec2 play = *Current()->Orthographic ? glm::abs(beyond) : glm::max(beyond, vec2(0));
    const vec2 middle = seen.Centre(), wanted = glm::clamp(middle, part.Centre() - play, part.Centre() + play);
    const auto from = Ground(middle, height), to = Ground(wanted, height);
    if (from && to) Current()->Host().SetPosition(Current()->Host().Position() + *from - *to);
    KeepInSight();
}

void KameraMovement::FitAgain() {
    if (m_moved != Moved::ByUser) *Cam2D->Enabled ? Reset2DCam() : Reset3DCam();
}

void KameraMovement::UndoReveal() {
    if (m_moved == Moved::ToReveal) FitAgain();
}

// --- The plan

KameraMovement::Pose KameraMovement::PoseNow() const {
    const vec3 at = Cam2D->Host().Position();
    return {{at.x, at.z}, Cam2D->HalfHeight};
}

void KameraMovement::SetPose(const Pose& pose) {
    Cam2D->Host().SetPosition({pose.Middle.x, ABOVE, pose.Middle.y});
    Cam2D->HalfHeight = pose.HalfHeight;
}

vec2 KameraMovement::Size() const {
    return glm::max(Cam2D->Pixels().Size, vec2(1)) * (Cam2D->PixelSize() / UnitOf(*Cam2D));
}

Area KameraMovement::BetweenControls() const { return Free(vec2(0), Size(), 1); }

// If the house is small, the first tile is at the centre of the view.
KameraMovement::Pose KameraMovement::StartPose() const {
    if (!DataManager::Current_Haus) return {vec2(0), 2 * CELLS};
    const vec2 size = Size();
    const RequiredArea work;
    Pose pose{vec2(0), float(RoomManager::Instance()->Grid()) * CELLS};
    const auto unit = [&] { return 2 * pose.HalfHeight / size.y; };
    if (Contains(Free(pose.Middle, size, unit()), work.SeenAt(unit()))) return pose;
    const auto fits = [&] {
        return glm::all(glm::lessThanEqual(work.SeenAt(unit()).Size, Free(vec2(0), size, unit()).Size));
    };
    while (!fits() && pose.HalfHeight < FARTHEST) pose.HalfHeight *= 1.01f;
    pose.Middle = work.SeenAt(unit()).Centre() - Free(vec2(0), size, unit()).Centre();
    return pose;
}

void KameraMovement::Reset2DCam() {
    SetPose(StartPose());
    m_moved = Moved::No;
}

void KameraMovement::KeepInSight() {
    if (!*Cam2D->Enabled || !DataManager::Current_Haus) return;
    Pose pose = PoseNow();
    const Extent extent = ExtentOf(RoomManager::Instance()->Storey);
    const vec2 size = Size(), tile(TileSize() / 2);
    const vec2 low = vec2(extent.Low.x, extent.Low.z) + tile, high = vec2(extent.High.x, extent.High.z) - tile;
    const Area free = Free(vec2(0), size, 2 * pose.HalfHeight / size.y);
    pose.Middle = glm::clamp(pose.Middle, low - free.High(), high - free.Low);
    SetPose(pose);
}

void KameraMovement::OnLateFrame() {
    const vec2 size = Size();
    const int storey = RoomManager::Instance()->Storey;
    const bool isTurned = std::exchange(m_size, size) != size, isOther = std::exchange(m_storey, storey) != storey;
    if (isTurned && m_moved == Moved::No)
        FitAgain();
    else if (isTurned || isOther)
        KeepInSight();
}

void KameraMovement::cam2DfocusSelectedRoom() {
    const Ref<Raum> room = *RoomManager::Instance()->Room;
    if (*Cam2D->Enabled && room) FillWithStorey(vec2(0.25f), room.Raw());
}

void KameraMovement::FillWithStorey(vec2 part, const Raum* only) {
    m_moved = Moved::ByUser;
    const Extent extent = only ? ExtentOf({}, only) : ExtentOf(RoomManager::Instance()->Storey);
    const vec3 middle = extent.Middle(), half = extent.Size() / 2.0f + vec3(EDGE);
    const vec2 pixels = Cam2D->Pixels().Size * part;
    SetPose({{middle.x, middle.z}, std::max(half.z, half.x * pixels.y / pixels.x) / part.y});
}

void KameraMovement::Save2DCamValues() {
    m_saved = PoseNow();
    m_savedMoved = m_moved;
    m_savedSize = m_size;
}

void KameraMovement::RestoreSaved2DCamValues() {
    if (m_saved.HalfHeight == 0) return;
    SetPose(m_saved);
    m_moved = m_savedMoved;
    m_size = m_savedSize;  // if the size has changed since, `OnLateFrame` fits the view again
}

// --- The house in 3D

void KameraMovement::Reset3DCam() {
    const Extent extent = ExtentOf();
    const quat turn = RotationOf({32, 330, 0});
    const float height = glm::dot(glm::abs(turn * vec3(0, 1, 0)), extent.Size());  // height in the tilted view
    const vec2 size = Size(), around(std::min(BESIDE_HOUSE, size.x / 8), ABOVE_HOUSE);
    const vec2 free = glm::max((size - 2.0f * around) / size.y, 0.1f);
    const float across = glm::length(extent.Size()) / std::min(free.x, 1.0f);  // drawers may leave little width
    const float radius = std::max({SMALLEST, across / 2, height / 2 / free.y});
    const float away = radius / std::sin(glm::radians(FIELD_OF_VIEW / 2));
    Cam3D->FieldOfView = FIELD_OF_VIEW;
    Cam3D->Host().SetRotation(turn);
    Cam3D->Host().SetPosition(extent.Middle() - turn * vec3(0, 0, away));
    m_moved = Moved::No;
}
