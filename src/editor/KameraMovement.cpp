#include "editor/KameraMovement.h"

#include "data/DataManager.h"
#include "editor/Lengths.h"
#include "editor/RoomManager.h"
#include "engine/base/Areas.h"
#include "engine/base/Clock.h"
#include "model/Raum.h"
#include "ui/animation/StepAnimation.h"
#include "view/PlanView.h"

REGISTER_COMPONENT(KameraMovement)

namespace {

constexpr float ABOVE = 30, CELLS = 5;       // the plan's camera: height, and cells from its middle to the border
constexpr float NEAREST = 1, FARTHEST = 80;  // metres from the middle to the border, or degrees
constexpr float EDGE = 0.5f;                 // metres around a storey in a picture
constexpr float BESIDE_HOUSE = 60, ABOVE_HOUSE = 152;  // in 3D: controls, in canvas units
constexpr float FIELD_OF_VIEW = 20, SMALLEST = 4;      // half of a house that fills the picture in 3D, in metres
constexpr float FOR_LENGTHS = 450;                     // least width of the plan, in canvas units
constexpr double PAUSE = 0.6;                          // seconds from a touch until the plan makes room for more
constexpr double REACTION = 0.3;                       // seconds until a hand follows what has moved
constexpr float HOLD = 60;                             // of a house that can be found again, in canvas units

struct Extent {
    vec3 Low{0}, High{0};
    vec3 Middle() const { return (Low + High) / 2.0f; }
    vec3 Size() const { return High - Low; }
};

// Of one storey of the open house, or of all.
Extent ExtentOf(std::optional<int> number = std::nullopt) {
    Extent extent;
    bool first = true;
    if (!DataManager::Current_Haus) return extent;
    for (const Geschoss& storey : DataManager::Current_Haus->Geschosse) {
        if (number && storey.SortNum != *number) continue;
        for (const PlanRoom& room : storey.Plan())
            for (const PlanWall& wall : room.Walls)
                for (const Decimal& end : {wall.Low, wall.High}) {
                    const Vector3d place = wall.At(end, wall.Line);
                    const vec3 point(float(place.x), float(Decimal(*storey.SortNum - 1) * STOREY_HEIGHT),
                                     float(place.z));
                    extent.Low = first ? point : glm::min(extent.Low, point);
                    extent.High = first ? point : glm::max(extent.High, point);
                    first = false;
                }
    }
    extent.High.y += float(STOREY_HEIGHT);
    return extent;
}

const Geschoss* ShownStorey() {
    return DataManager::Current_Haus ? DataManager::Current_Haus->getGeschoss(RoomManager::Instance()->Storey)
                                     : nullptr;
}

// What the user needs to see: the storey with its tiles and the lines that measure it, or its only tile.
class Work {
public:
    explicit Work(bool lengths) : m_lengths(lengths) {
        const Geschoss* storey = ShownStorey();
        m_isEmpty = !storey || storey->Raeume.empty();
        if (DataManager::Current_Haus) m_tile = float(RoomManager::Instance()->Grid() + THICK);
        if (!m_isEmpty) m_extent = ExtentOf(RoomManager::Instance()->Storey);
    }
    Area SeenAt(float unit) const {  // in metres
        if (m_isEmpty) return {vec2(-m_tile / 2), vec2(m_tile)};
        const vec2 low(m_extent.Low.x, m_extent.Low.z), high(m_extent.High.x, m_extent.High.z);
        const float tiles = RoomManager::Instance()->Mode == SceneMode::RaumGrundriss ? m_tile : float(THICK);
        if (!m_lengths) return Between(low - tiles, high + tiles);
        const float lines = Lengths::FromHouse(unit, true);
        return Between(low - lines, high + vec2(lines, m_tile));
    }

private:
    bool m_lengths, m_isEmpty = true;
    float m_tile = 2.1f;
    Extent m_extent;
};

// What the controls around the plan leave free of it, and the texts at its lines.
Area Free(vec2 middle, vec2 size, float unit) {
    static constexpr struct {
        vec2 LowerLeft, UpperRight;  // canvas units
    } WIDE{{95, 105}, {95, 162}}, BESIDE_KINDS{{132, 105}, {95, 162}}, NARROW{{95, 150}, {15, 242}};
    const bool places = RoomManager::Instance()->Tool == KonstruktionsModi::Bauteile;  // their kinds stand at the left
    const auto& [low, high] = size.x <= FOR_LENGTHS ? NARROW : places ? BESIDE_KINDS : WIDE;
    return {middle + (low - size / 2.0f) * unit, (size - low - high) * unit};
}

// So that as much as possible of it is seen in the free part, at least so many metres.
vec2 WayTo(const Area& part, const Area& free, float hold) {
    const vec2 least = glm::min(vec2(hold), glm::min(part.Size, free.Size));
    return glm::clamp(vec2(0), part.Low + least - free.High(), part.High() - least - free.Low);
}

}

// From one pose to another, so that the user sees where the plan goes.
class KameraMovement::Ride : public StepAnimation {
public:
    void Initialize(KameraMovement& cameras, const Pose& to) {
        const auto now = [&cameras] {
            const Pose pose = cameras.PoseNow();
            return vec4(pose.Middle, pose.HalfHeight, 0);
        };
        RunByShare({now,
                    [&cameras](vec4 pose) {
                        cameras.Take({vec2(pose), pose.z});
                    }},
                   vec4(to.Middle, to.HalfHeight, 0), 0.1f);
    }
};

void KameraMovement::OnCreate() {
    GenericSingleton::OnCreate();
    const auto make = [&](const char* name) {
        const Ref<Object> object = Scene::New(name);
        object->SetParent(&Host(), Keep::Local);
        return object->Add<Camera>();
    };
    Cam2D = make("Cam1");
    Cam2D->Orthographic = true;
    Cam2D->Host().SetTurn(TurnOf({90, 0, 0}));
    Cam3D = make("Cam2");
    Cam3D->FieldOfView = FIELD_OF_VIEW;
    RoomManager::Instance()->OnChange.Add(this, &KameraMovement::FollowMode);
    Transaction::OnCommit.Add(this, [this](const Changes&) { m_isOld = true; });
    FollowMode();
}

void KameraMovement::FollowMode() {
    m_isOld = true;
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

    const bool places = editor->Tool == KonstruktionsModi::Bauteile;
    if (std::exchange(m_places, places) != places) places ? Save2DCamValues() : RestoreSaved2DCamValues();
    if (editor->Storey != m_storey) m_seeks = false;  // the room that is chosen there was none of the user's choice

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
}

std::optional<vec3> KameraMovement::Ground(vec2 pixel) const {
    const Ray ray = Current()->Ray(pixel);
    if (ray.Direction.y > -0.01f) return std::nullopt;
    return ray.At(-ray.Origin.y / ray.Direction.y);
}

// Goes as in the middle of the picture, wherever the finger is: near the horizon a pixel is worth miles.
void KameraMovement::Move(vec2 from, vec2 to) {
    constexpr float STEP = 10;  // pixels
    const float steps = glm::length(to - from) / STEP;
    if (steps == 0) return;
    LeaveStart();
    const vec2 middle = Current()->Pixels().Centre();
    const auto before = Ground(middle), after = Ground(middle + (to - from) / steps);
    Object& camera = Current()->Host();
    if (before && after) camera.SetPosition(camera.Position() + (*before - *after) * steps);
}

void KameraMovement::Drag(vec2 from, vec2 to) {
    Move(from, to);
    KeepInSight();
}

void KameraMovement::KeepInSight() {
    if (!*Cam2D->Enabled) return KeepHouseInSight();
    const Geschoss* storey = ShownStorey();
    if (!storey) return;
    Pose pose = PoseNow();
    const vec2 size = Size();
    const float unit = 2 * pose.HalfHeight / size.y;
    const Area free = Free(pose.Middle, size, unit);
    vec2 way(INFINITY);
    if (storey->Raeume.empty()) way = WayTo(Work(false).SeenAt(unit), free, INFINITY);
    for (const Raum& room : storey->Raeume)
        for (const PlanRect& part : Floor(room.Plan())) {  // where it goes around a corner there is nothing to be seen
            const vec2 there = WayTo(AreaOf(part), free, HOLD * unit);
            if (there == vec2(0)) return;
            if (glm::length(there) < glm::length(way)) way = there;
        }
    pose.Middle += way;
    Take(pose);
}

// The part of a floor that is nearest to the middle of the picture. It is moved over the ground, as by a finger.
void KameraMovement::KeepHouseInSight() {
    if (!DataManager::Current_Haus) return;
    const Ref<RoomManager> editor = RoomManager::Instance();
    const Area picture = Cam3D->Pixels(), between = BetweenControls();
    const float unit = picture.Size.y / Size().y;
    const vec2 hold = glm::min(vec2(HOLD), between.Size / 2.0f) * unit;
    const Area free{picture.Centre() + between.Low * unit + hold, between.Size * unit - 2.0f * hold};
    const auto onLevel = [&](vec2 pixel, float height) {
        const Ray ray = Cam3D->Ray(pixel);
        return ray.At((height - ray.Origin.y) / ray.Direction.y);
    };
    vec2 way(INFINITY);
    vec3 nearest(0);
    for (const Geschoss& storey : DataManager::Current_Haus->Geschosse) {
        if (!editor->WholeHouse && *storey.SortNum != *editor->Storey) continue;
        const float height = float((*storey.SortNum - 1) * STOREY_HEIGHT);
        const vec3 middle = onLevel(picture.Centre(), height);
        for (const Raum& room : storey.Raeume)
            for (const PlanRect& rect : Floor(room.Plan())) {
                const Area part = AreaOf(rect);
                const vec2 point = glm::clamp(vec2(middle.x, middle.z), part.Low, part.High());
                const vec3 place(point.x, height, point.y);
                const vec2 there = WayTo({vec2(Cam3D->ToScreen(place)), vec2(0)}, free, 0);
                if (there == vec2(0)) return;
                if (glm::length(there) >= glm::length(way)) continue;
                way = there;
                nearest = place;
            }
    }
    if (way.x == INFINITY) return;
    const vec3 there = onLevel(vec2(Cam3D->ToScreen(nearest)) - way, nearest.y);
    Cam3D->Host().SetPosition(Cam3D->Host().Position() + nearest - there);
}

void KameraMovement::BringChosen() {
    const Ref<Raum> room = RoomManager::Instance()->Room;
    std::optional<Area> seen = PlanView::Instance()->Frame();
    if (!seen && room)
        for (const PlanRect& rect : Floor(room->Plan())) {
            const Area part = AreaOf(rect);
            seen = seen ? Between(glm::min(seen->Low, part.Low), glm::max(seen->High(), part.High())) : part;
        }
    if (!seen) return;
    Pose pose = PoseNow();
    const vec2 size = Size();
    const float unit = 2 * pose.HalfHeight / size.y;
    const vec2 way = WayTo(*seen, Free(pose.Middle, size, unit), INFINITY);
    if (glm::length(way) < unit) return;
    pose.Middle += way;
    m_isStart = false;
    m_ride = Host().Add<Ride>();
    m_ride->Initialize(*this, pose);
}

void KameraMovement::Pinch(vec2 pixel, float times) {
    const Ref<Camera> camera = Current();
    const float before = camera->PixelSize();
    LeaveStart();
    Property<float>& zoom = *camera->Orthographic ? camera->HalfHeight : camera->FieldOfView;
    zoom = glm::clamp(*zoom / times, NEAREST, FARTHEST);
    const vec2 middle = camera->Pixels().Centre();
    Drag(middle + (pixel - middle) * (before / camera->PixelSize()), pixel);
}

void KameraMovement::Hold(bool held) {
    m_isHeld = held;
    if (!held) return;
    m_seeks = false;
    m_touched = Clock::Now();
    if (!m_ride) return;
    Destroy(m_ride);
    m_isOld = true;
}

bool KameraMovement::HasJustSlid() const { return m_slid >= 0 && Clock::Now() - m_slid < REACTION; }
bool KameraMovement::HasJustZoomed() const { return m_zoomed >= 0 && Clock::Now() - m_zoomed < REACTION; }

void KameraMovement::Turn(float degrees) {
    LeaveStart();
    Cam3D->Host().TurnAbout(ExtentOf().Middle(), {0, 1, 0}, degrees);
    KeepInSight();
}

// --- The plan

KameraMovement::Pose KameraMovement::PoseNow() const {
    const vec3 at = Cam2D->Host().Position();
    return {{at.x, at.z}, Cam2D->HalfHeight};
}

void KameraMovement::Take(const Pose& pose) {
    Cam2D->Host().SetPosition({pose.Middle.x, ABOVE, pose.Middle.y});
    Cam2D->HalfHeight = pose.HalfHeight;
}

void KameraMovement::LeaveStart() {
    m_isStart = m_seeks = false;
    if (m_ride) Destroy(m_ride);
}

vec2 KameraMovement::Size() const {
    return glm::max(Cam2D->Pixels().Size, vec2(1)) * (Cam2D->PixelSize() / UnitOf(*Cam2D));
}

bool KameraMovement::HasRoomForLengths() const { return Size().x > FOR_LENGTHS; }

Area KameraMovement::BetweenControls() const { return Free(vec2(0), Size(), 1); }

// A small house leaves the first tile in the middle.
KameraMovement::Pose KameraMovement::StartPose() const {
    const vec2 size = Size();
    const Work work(HasRoomForLengths());
    Pose pose{vec2(0), DataManager::Current_Haus ? float(RoomManager::Instance()->Grid()) * CELLS : 2 * CELLS};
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
    LeaveStart();
    Take(StartPose());
    m_isStart = true;
}

void KameraMovement::OnLateFrame() {
    if (m_ride) m_zoomed = Clock::Now();
    if (!*Cam2D->Enabled) {
        const vec2 size = Size();
        const bool isResized = std::exchange(m_size, size) != size;
        if (isResized && m_isStart) return Reset3DCam();
        if (std::exchange(m_isOld, false) || isResized) KeepInSight();
        return;
    }
    const Geschoss* storey = ShownStorey();
    if (!storey || m_ride || m_isHeld) return;
    const vec2 size = Size(), before = std::exchange(m_size, size);
    if (before.x != 0 && size.x != before.x) m_slid = Clock::Now();
    const bool isOld = std::exchange(m_isOld, false);
    if (size != before && m_isStart) return Reset2DCam();
    const bool isOther = std::exchange(m_storey, *storey->SortNum) != *storey->SortNum;
    const bool isSmaller = glm::any(glm::lessThan(size, before));  // a drawer takes some of it
    if (isOther || isSmaller || storey->Raeume.empty()) KeepInSight();
    const bool rests = Clock::Now() - m_touched >= PAUSE;  // a quick hand meets all where it has seen it
    if (m_seeks && rests) BringChosen();
    if (!isOld || storey->Raeume.empty()) return;
    m_isOld = !rests;
    if (m_isOld) return;
    const Pose pose = PoseNow();
    const float unit = 2 * pose.HalfHeight / size.y;
    const Area free = Free(pose.Middle, size, unit), work = Work(HasRoomForLengths()).SeenAt(unit);
    const auto isTiny = [&] {  // since a length far too long was corrected
        if (pose.HalfHeight < 1.2f * float(RoomManager::Instance()->Grid()) * CELLS) return false;
        const vec3 house = ExtentOf().Size();
        return glm::all(glm::lessThan(2.0f * vec2(house.x, house.z), free.Size));
    };
    if (m_isStart && (!Contains(free, work) || isTiny())) {
        m_ride = Host().Add<Ride>();
        m_ride->Initialize(*this, StartPose());
    }
}

void KameraMovement::FillWithStorey(vec2 part) {
    LeaveStart();
    const Extent extent = ExtentOf(RoomManager::Instance()->Storey);
    const vec3 middle = extent.Middle(), half = extent.Size() / 2.0f + vec3(EDGE);
    const vec2 pixels = Cam2D->Pixels().Size * part;
    Take({{middle.x, middle.z}, std::max(half.z, half.x * pixels.y / pixels.x) / part.y});
}

void KameraMovement::Save2DCamValues() {
    m_seeks = false;
    m_saved = PoseNow();
    m_savedIsStart = m_isStart;
}

void KameraMovement::RestoreSaved2DCamValues() {
    if (m_saved.HalfHeight == 0) return;
    LeaveStart();
    if (PoseNow().Middle != m_saved.Middle) m_slid = Clock::Now();
    Take(m_saved);
    m_isStart = m_savedIsStart;
    m_isOld = true;
}

// --- The house in 3D

void KameraMovement::Reset3DCam() {
    const Extent extent = ExtentOf();
    const quat turn = TurnOf({32, 330, 0});
    const float height = glm::dot(glm::abs(turn * vec3(0, 1, 0)), extent.Size());  // as it is seen
    const vec2 size = Size(), around(std::min(BESIDE_HOUSE, size.x / 8), ABOVE_HOUSE);
    const vec2 free = glm::max((size - 2.0f * around) / size.y, 0.1f);
    const float across = glm::length(extent.Size()) / std::min(free.x, 1.0f);  // drawers may leave less than the height
    const float radius = std::max({SMALLEST, across / 2, height / 2 / free.y});
    const float away = radius / std::sin(glm::radians(FIELD_OF_VIEW / 2));
    Cam3D->FieldOfView = FIELD_OF_VIEW;
    Cam3D->Host().SetTurn(turn);
    Cam3D->Host().SetPosition(extent.Middle() - turn * vec3(0, 0, away));
    m_isStart = true;
}
