#include "editor/KameraMovement.h"

#include "data/DataManager.h"
#include "editor/RoomManager.h"
#include "model/Raum.h"
#include "view/Pick.h"

REGISTER_COMPONENT(KameraMovement)

namespace {

constexpr float ABOVE = 30, CELLS = 5;             // the plan's camera: height, and cells from its middle to the border
constexpr float NEAREST = 1, FARTHEST = 80;        // metres from the middle to the border, or degrees
constexpr float MARGIN = 3, EDGE = 0.5f;           // metres around a storey: where the user works, in a picture
constexpr float FREE = 0.8f, FREE_IN_3D = 0.62f;   // of the height, between the bars
constexpr float FIELD_OF_VIEW = 20, SMALLEST = 4;  // half of a house that fills the picture in 3D, in metres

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
    Cam2D->Host().SetTurn(TurnOf({90, 0, 0}));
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

    const bool places = editor->Tool == KonstruktionsModi::Bauteile;
    if (std::exchange(m_places, places) != places) places ? Save2DCamValues() : RestoreSaved2DCamValues();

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

void KameraMovement::Drag(vec2 from, vec2 to) {
    const auto before = Ground(from), after = Ground(to);
    Object& camera = Current()->Host();
    if (before && after) camera.SetPosition(camera.Position() + *before - *after);
}

void KameraMovement::Pinch(vec2 pixel, float times) {
    const auto before = Ground(pixel);
    const Ref<Camera> camera = Current();
    Property<float>& zoom = *camera->Orthographic ? camera->HalfHeight : camera->FieldOfView;
    zoom = glm::clamp(*zoom / times, NEAREST, FARTHEST);
    if (const auto after = Ground(pixel); before && after)
        camera->Host().SetPosition(camera->Host().Position() + *before - *after);
}

void KameraMovement::Turn(float degrees) { Current()->Host().TurnAbout(ExtentOf().Middle(), {0, 1, 0}, degrees); }

void KameraMovement::Reset2DCam() {
    const Ref<RoomManager> editor = RoomManager::Instance();
    const Extent extent = ExtentOf(editor->Storey);
    const float start = DataManager::Current_Projekt ? float(editor->Grid()) * CELLS : 2 * CELLS;
    const vec3 reach = glm::max(glm::abs(extent.Low), glm::abs(extent.High)) + vec3(MARGIN);
    const Area pixels = Cam2D->Pixels();
    const float shape = pixels.Size.x / std::max(1.0f, pixels.Size.y);
    const bool fits = reach.z <= start * FREE && reach.x <= start * shape;
    const vec3 middle = fits ? vec3(0) : extent.Middle(), half = extent.Size() / 2.0f + vec3(MARGIN);
    Cam2D->Host().SetPosition({middle.x, ABOVE, middle.z});
    Cam2D->HalfHeight = fits ? start : std::max({start, half.z / FREE, half.x / shape});
}

void KameraMovement::FillWithStorey(vec2 part) {
    const Extent extent = ExtentOf(RoomManager::Instance()->Storey);
    const vec3 middle = extent.Middle(), half = extent.Size() / 2.0f + vec3(EDGE);
    const vec2 pixels = Cam2D->Pixels().Size * part;
    Cam2D->Host().SetPosition({middle.x, ABOVE, middle.z});
    Cam2D->HalfHeight = std::max(half.z, half.x * pixels.y / pixels.x) / part.y;
}

void KameraMovement::Reset3DCam() {
    const Extent extent = ExtentOf();
    const quat turn = TurnOf({32, 330, 0});
    const float height = glm::dot(glm::abs(turn * vec3(0, 1, 0)), extent.Size());  // as it is seen
    const float radius = std::max({SMALLEST, glm::length(extent.Size()) / 2, height / 2 / FREE_IN_3D});
    Cam3D->FieldOfView = FIELD_OF_VIEW;
    Cam3D->Host().SetTurn(turn);
    Cam3D->Host().SetPosition(extent.Middle() - turn * vec3(0, 0, radius / std::sin(glm::radians(FIELD_OF_VIEW / 2))));
}

void KameraMovement::Save2DCamValues() {
    m_savedPosition = Cam2D->Host().Position();
    m_savedHalfHeight = Cam2D->HalfHeight;
}

void KameraMovement::RestoreSaved2DCamValues() {
    if (m_savedHalfHeight == 0) return;
    Cam2D->Host().SetPosition(m_savedPosition);
    Cam2D->HalfHeight = m_savedHalfHeight;
}
