#include "view/HouseView.h"

#include "base/Numbers.h"
#include "core/SettingsManager.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/resources/Load.h"
#include "engine/world/Camera.h"
#include "engine/world/Light.h"
#include "engine/world/Mesh.h"
#include "model/heating/Heizung.h"
#include "model/heating/Waermeerzeuger.h"
#include "view/RoomShapes.h"

REGISTER_COMPONENT(HouseView)

namespace {

constexpr Decimal BOILER_HEIGHT = 0.5_d;  // height of the boiler's centre above the floor
constexpr float BELOW_BOILER = 0.85f;     // distance of the label with temperatures below the boiler's centre
constexpr float FOR_FINGER = 0.25f;  // least half width of the touch area of a floor heating, which is only a strip

Decimal FloorOf(int storey) { return (storey - 1) * STOREY_HEIGHT; }

// The boiler: a cabinet with a display and a flue.
std::shared_ptr<Shape> Boiler() {
    ShapeBuilder builder;
    const float half = float(BOILER_HEIGHT);
    builder.AddBox(RoomMaterial::Boiler, {-0.3f, -half, -0.3f}, {0.3f, half, 0.3f});
    builder.AddBox(RoomMaterial::BoilerFront, {-0.24f, half - 0.4f, -0.31f}, {0.24f, half - 0.15f, 0.31f});
    builder.AddBox(RoomMaterial::BoilerFront, {-0.07f, half, -0.07f}, {0.07f, half + 0.3f, 0.07f});
    return builder.Build();
}

// The temperature of the boiler, or supply and return temperature of district heating.
std::string Temperatures(const Waermeerzeuger& generator) {
    const auto number = [](int degrees) { return std::to_string(degrees); };
    return (generator.Waermequelle == Waermequelle::Heizkessel
                ? number(generator.MaxKesseltemperatur)
                : number(generator.MaxVorlauftemperatur) + "/" + number(generator.MaxRuecklauftemperatur)) +
           " °C";
}

}

void HouseView::OnCreate() {
    GenericSingleton::OnCreate();
    m_pipes = AddMesh(Host(), Seen::Leitung, nullptr);
    m_pipes->Flows = true;
    m_boiler = AddMesh(Host(), Seen::Heizung, Boiler());
    m_mark = AddMesh(Host(), Seen::Heizung, Shape::Box());
    m_mark->SetMaterials({MaterialOf(RoomMaterial::MarkBody), MaterialOf(RoomMaterial::MarkEdge)});
    const Ref<Object> light = Scene::New("Light");
    light->SetParent(&Host(), Keep::Local);
    m_light = light->Add<Light>();
    Transaction::OnCommit.Add(this, &HouseView::Changed);
}

Ref<Mesh> HouseView::AddMesh(const Ref<Object>& below, int layer, const std::shared_ptr<Shape>& shape) {
    const Ref<Object> object = Scene::New("Part");
    object->SetParent(below, Keep::Local);
    object->Layer = layer;
    const Ref<Mesh> mesh = object->Add<Mesh>();
    mesh->CastsShadow = mesh->ReceivesShadow = false;
    mesh->Shape = shape;
    if (shape) mesh->SetMaterials(shape->Materials);
    return mesh;
}

void HouseView::Show(const Shown& shown) {
    if (!m_shown.House || shown.House != m_shown.House) Forget();
    if (shown.Storey != m_shown.Storey) m_pipes->Shape = nullptr;
    m_shown = shown;
    m_looksOld = true;
    m_touched = Clock::Now();
}

void HouseView::ResetLongestDistance() {
    m_longest = 0;
    m_pipesOld = m_looksOld = true;
}

void HouseView::Forget() {
    for (const auto& [record, body] : m_bodies) DestroyNow(body.Whole);
    m_bodies.clear();
    m_isOld = true;
    ResetLongestDistance();
}

void HouseView::Changed(const Changes& changes) {
    if (!m_shown.House) return Forget();  // the house was closed
    m_isOld = true;
    for (const Raum* room : changes.AffectedRecords<Raum>()) {
        const auto body = m_bodies.find(room);
        if (body == m_bodies.end()) continue;
        body->second.IsOld = true;
        if (room->HasRow() && room->ParentGeschoss->SortNum == body->second.Storey) continue;
        MarkChanged(body->second.Storey, body->second.Room);
        Destroy(body->second.Whole);
        m_bodies.erase(body);
    }
}

void HouseView::MarkChanged(int storey, const SeenRoom& room) {
    const float reach(BACK_TO_BACK);  // includes rooms behind a gap, as they share a wall with this one, too
    m_changed.push_back({storey, room.Low - reach, room.High + reach});
    m_pipesOld = true;
}

// The labels are in the user interface, which stays visible.
void HouseView::OnDeactivate() {
    m_labels.Set({});
    m_looksOld = true;
}

void HouseView::OnLateFrame() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    if (!m_shown.House && !m_bodies.empty()) Forget();
    if (std::exchange(m_isOld, false)) UpdateRooms();
    if (std::exchange(m_pipesOld, false)) LayPipes();
    if (std::exchange(m_looksOld, false)) UpdateAppearance();
    Flow(*camera);
    // The light turns with the camera, so that tops look light and sides dark from every direction.
    m_light->Host().SetAngles({57.4f, camera->Host().Angles().y + 3.5f, 0});
    if (Labels)
        m_labels.UpdatePositions(*camera, Labels,
                                 camera->Layers->Has(Seen::Beschriftung) && camera->Layers->Has(Seen::Heizung));
}

// Lets the water in the pipes flow, but only for some seconds after the last input: an idle app must cost nothing.
void HouseView::Flow(const Camera& camera) {
    constexpr double REST = 5;     // seconds
    constexpr float SPEED = 0.5f;  // metres a second
    if (Input::AnyHeld() || Input::Mouse().Wheel != 0) m_touched = Clock::Now();
    if (*m_pipes->Shape && camera.Layers->Has(Seen::Leitung) && Clock::Now() - m_touched < REST)
        Mesh::Flow(SPEED * Clock::Delta());
}

// Builds new and changed rooms, and the rooms that touch them, as adjacent rooms share walls.
void HouseView::UpdateRooms() {
    if (!m_shown.House) return;
    m_looksOld = true;
    for (const Geschoss& storey : m_shown.House->Geschosse) {
        std::vector<const SeenRoom*> rooms;
        std::vector<Body*> bodies;
        for (Raum& room : storey.Raeume) {
            const auto [place, isNew] = m_bodies.try_emplace(&room, storey.SortNum, room);
            Body& body = place->second;
            if (isNew) MarkChanged(body.Storey, body.Room);
            if (std::exchange(body.IsOld, false)) {
                SeenRoom now(room);
                if (!now.HasSameLayout(body.Room)) {
                    MarkChanged(body.Storey, body.Room);
                    MarkChanged(body.Storey, now);
                }
                body.Room = std::move(now);
                DestroyNow(body.Whole);
            }
            rooms.push_back(&body.Room);
            bodies.push_back(&body);
        }
        for (Body* body : bodies)
            if (!body->Whole || std::ranges::any_of(m_changed, [&](const ChangedArea& place) {
                    return place.Storey == body->Storey && glm::all(glm::lessThanEqual(place.Low, body->Room.High)) &&
                           glm::all(glm::lessThanEqual(body->Room.Low, place.High));
                }))
                Build(*body, rooms);
    }
    m_changed.clear();
    m_pipesOld |= BoilerAt() != m_boilerAt;
}

void HouseView::Build(Body& body, const std::vector<const SeenRoom*>& storey) {
    if (body.Whole) DestroyNow(body.Whole);
    body.Whole = Scene::New("Raum");
    body.Whole->SetParent(&Host(), Keep::Local);
    body.Whole->SetLocalPosition({0, float(FloorOf(body.Storey)), 0});
    const RoomShapes shapes(body.Room, storey);
    const auto add = [&](int layer, const std::shared_ptr<Shape>& shape) {
        return shape->Vertices.empty() ? nullptr : AddMesh(body.Whole, layer, shape);
    };
    body.Floor = add(Seen::Raum, shapes.Floor(RoomMaterial::Slab));
    body.Ceiling = add(Seen::Decke, shapes.Ceiling(RoomMaterial::Ceiling));
    body.Walls = add(Seen::Wand, shapes.Walls());
    add(Seen::Fenster, shapes.Windows());
    add(Seen::Tuer, shapes.Doors());
    body.Heaters = add(Seen::Heizung, shapes.Heaters());
}

// The centre of the heat generator in the scene; empty without a boiler room.
std::optional<Vector3d> HouseView::BoilerAt() const {
    const bool hasHeating = m_shown.House && !m_shown.House->AlleWaermeerzeuger.empty();
    const auto place = hasHeating ? m_shown.House->Waermeerzeuger().Position() : std::nullopt;
    if (!place) return std::nullopt;
    const int storey = m_shown.House->Waermeerzeuger().Aufstellraum->ParentGeschoss->SortNum;
    return *place + Vector3d(0, FloorOf(storey) + FLOOR_HEIGHT + BOILER_HEIGHT, 0);
}

void HouseView::LayPipes() {
    m_distances.clear();
    m_pipeShapes.reset();
    m_pipes->Shape = nullptr;
    m_boilerAt = BoilerAt();
    if (!m_boilerAt) return;
    std::vector<PipeStorey> storeys;
    for (const Geschoss& storey : m_shown.House->Geschosse) {
        PipeStorey& each = storeys.emplace_back(PipeStorey{storey.SortNum, {}, {}});
        for (const Raum& room : storey.Raeume) {
            const SeenRoom& seen = m_bodies.at(&room).Room;
            each.Rooms.push_back(seen.Plan);
            for (const SeenElement& element : seen.Elements)
                if (element.Layer == Seen::Heizung)
                    each.Heaters.push_back(
                        {*element.Source->UUID, *room.UUID,
                         static_cast<Heizung*>(element.Source)->Position() + Vector3d(0, FloorOf(each.Number), 0)});
        }
    }
    PipePlan plan = VerlegeLeitungen(storeys, *m_boilerAt);
    m_distances = std::move(plan.DistanzZumKessel);
    m_pipeShapes.emplace(storeys, std::move(plan));
    for (const auto& [heater, distance] : m_distances) m_longest = std::max(m_longest, distance);
}

// Updates visibility, colours and labels, which may change while the house stays the same.
void HouseView::UpdateAppearance() {
    static constexpr std::pair<RoomMaterial, float> OPACITIES[] = {
        {RoomMaterial::Slab, 0.5f},  {RoomMaterial::Ceiling, 0.5f},
        {RoomMaterial::Warm, 0.25f},  // walls must not hide heaters and pipes
        {RoomMaterial::Cold, 0.5f},  {RoomMaterial::Blank, 0.5f},
        {RoomMaterial::Door, 0.5f},
    };
    for (const auto& [name, opacity] : OPACITIES) {
        const auto& material = MaterialOf(name);
        material->Color = material->Color->WithAlpha(m_shown.Transparent ? opacity : 1);
        material->Look = m_shown.Transparent ? Finish::DiffuseTransparent : Finish::Diffuse;
    }
    m_light->Intensity = SettingsManager::Quality > 0 ? 1.35f : 1;
    m_mark->Host().Active = false;
    std::vector<WorldLabels::Label> labels;
    UpdateBoilerAndPipes(labels);
    for (auto& [record, body] : m_bodies) {
        const bool shown = !m_shown.Storey || m_shown.Storey == body.Storey;
        body.Whole->Active = shown;
        if (!shown) continue;
        UpdateRoomAppearance(*record, body);
        if (m_shown.Heat) UpdateHeaters(body, labels);
    }
    m_labels.Set(std::move(labels));
}

// Updates the boiler, the label with its temperatures, and the pipes.
void HouseView::UpdateBoilerAndPipes(std::vector<WorldLabels::Label>& labels) {
    m_boiler->Host().Active =
        m_boilerAt &&
        (!m_shown.Storey || m_shown.House->Waermeerzeuger().Aufstellraum->ParentGeschoss->SortNum == *m_shown.Storey);
    if (m_boilerAt) m_boiler->Host().SetLocalPosition(m_boilerAt->ToVector3());
    if (m_boiler->Host().Active)
        labels.push_back({m_boiler->Host().LocalPosition() - vec3(0, BELOW_BOILER, 0),
                          Temperatures(m_shown.House->Waermeerzeuger()), &m_shown.House->Waermeerzeuger()});
    if (m_pipeShapes && !*m_pipes->Shape) {
        m_pipes->Shape = m_pipeShapes->Draw(m_shown.Storey);
        m_pipes->SetMaterials(m_pipes->Shape->get()->Materials);
    }
}

// Updates the colours of a room, and marks the chosen element if it is in the room.
void HouseView::UpdateRoomAppearance(const Raum& room, const Body& body) {
    static constexpr EnumTable<RoomHighlight, RoomMaterial> FLOORS(
        {RoomMaterial::Slab, RoomMaterial::SlabChosen, RoomMaterial::FloorToJoin, RoomMaterial::FloorToDelete});
    if (!body.Floor) return;  // a damaged room that lacks walls
    const RoomHighlight look = m_shown.Highlight ? m_shown.Highlight(room) : RoomHighlight::Plain;
    body.Floor->SetMaterial(0, MaterialOf(FLOORS[look]));
    body.Ceiling->SetMaterial(0, MaterialOf(look == RoomHighlight::Plain ? RoomMaterial::Ceiling : FLOORS[look]));
    body.Walls->SetMaterial(0, MaterialOf(!m_shown.Heat      ? RoomMaterial::Blank
                                          : body.Room.Heated ? RoomMaterial::Warm
                                                             : RoomMaterial::Cold));
    if (body.Heaters) body.Heaters->Host().Active = m_shown.Heat;

    if (const auto chosen = body.Room.Find(m_shown.Element.Raw())) {
        const Box box = RoomShapes::BoxOf(body.Room.Walls[chosen->Wall], *chosen);
        m_mark->Host().Active = true;
        m_mark->Host().SetLocalPosition(box.Centre + body.Whole->LocalPosition());
        m_mark->Host().SetLocalScale(box.Size() + 0.04f);
    }
}

// Colours the heaters of a room by their distance from the heat generator, and shows the distance above each.
void HouseView::UpdateHeaters(const Body& body, std::vector<WorldLabels::Label>& labels) {
    int heater = 0;
    for (const SeenElement& element : body.Room.Elements) {
        if (element.Layer != Seen::Heizung) continue;
        RoomMaterial material = RoomMaterial::Heater;
        if (const auto distance = m_distances.find(*element.Source->UUID); distance != m_distances.end()) {
            const float away = distance->second;
            material = away <= m_longest / 3      ? RoomMaterial::HeaterNear
                       : away < 2 * m_longest / 3 ? RoomMaterial::HeaterMiddle
                                                  : RoomMaterial::HeaterFar;
            const Box box = RoomShapes::BoxOf(body.Room.Walls[element.Wall], element);
            labels.push_back({body.Whole->LocalPosition() + box.Centre + vec3(0, box.Half.y + 0.15f, 0),
                              Numbers::DoubleToString(int(Decimal(away) * 100) / 100.0, "0.## m"), element.Source});
        }
        body.Heaters->SetMaterial(heater++, MaterialOf(material));
    }
}

Picked HouseView::PickNearest(const Ray& ray, Layers kinds) {
    const Ref<Camera> camera = Camera::Main();
    const Layers seen = camera ? *camera->Layers : Layers::All();
    if (camera && kinds.Has(Seen::Heizung))
        if (Record* const labelled = m_labels.At(vec2(camera->ToScreen(ray.At(1))))) return {labelled, ray.At(1)};
    Nearest thing, room;
    for (const auto& [record, body] : m_bodies) {
        if (!body.Whole || !body.Whole->Active) continue;
        const Ray inside{ray.Origin - body.Whole->LocalPosition(), ray.Direction};
        const Box whole = RoomShapes::BoxOf(body.Room);
        if (!inside.HitDistance(whole)) continue;
        for (const SeenElement& element : body.Room.Elements) {
            if (!element.InOwnRoom || !kinds.Has(element.Layer) || !seen.Has(element.Layer)) continue;
            Box box = RoomShapes::BoxOf(body.Room.Walls[element.Wall], element);
            if (element.IsFloorHeating) box.Half = glm::max(box.Half, vec3(FOR_FINGER, 0, FOR_FINGER));
            thing.Consider(element.Source, inside.HitDistance(box));
        }

        for (const auto& [layer, height] : {std::pair(Seen::Raum, whole.Min().y), {Seen::Decke, whole.Max().y}}) {
            const float away = (height - inside.Origin.y) / inside.Direction.y;
            const vec3 at = inside.At(away);
            if (kinds.Has(Seen::Raum) && seen.Has(layer) && away > 0 && body.Room.Contains({at.x, at.z}))
                room.Consider(body.Room.Source, away);
        }
        if (!seen.Has(Seen::Wand) || !(kinds.Has(Seen::Wand) || kinds.Has(Seen::Raum))) continue;
        for (std::size_t i = 0; i < body.Room.Walls.size(); ++i) {
            const SeenWall& wall = body.Room.Walls[i];
            const auto away = inside.HitDistance(
                RoomShapes::BoxOf(wall, {Seen::Wand, i, wall.Low, wall.High, whole.Min().y, whole.Max().y}));
            if (!away) continue;
            const vec3 at = inside.At(*away);
            const float along = wall.From({at.x, at.z}).x;
            const bool hole = std::ranges::any_of(body.Room.Elements, [&](const SeenElement& element) {
                return element.Wall == i && element.Layer != Seen::Heizung && element.Low < along &&
                       along < element.High && element.Bottom < at.y && at.y < element.Top;
            });
            // Of two walls on one line, the one whose room is on the side of the camera takes precedence.
            const bool behind = (wall.AlongX ? ray.Direction.z : ray.Direction.x) * wall.InwardSign > 0;
            if (!hole)
                room.Consider(kinds.Has(Seen::Wand) ? wall.Source : body.Room.Source, *away + (behind ? 0.01f : 0));
        }
    }
    if (kinds.Has(Seen::Waermeerzeuger) && seen.Has(Seen::Heizung) && m_boiler->Host().Active)
        thing.Consider(&m_shown.House->Waermeerzeuger(), ray.HitDistance(m_boiler->WorldBox()));
    // Elements behind a transparent wall can be picked.
    const Nearest& hit = thing.HitRecord && (m_shown.Transparent || thing.Away <= room.Away) ? thing : room;
    return hit.HitRecord ? Picked{hit.HitRecord, ray.At(hit.Away)} : Picked();
}

void HouseView::Describe(Kind& kind) { kind.Property("labels", &HouseView::Labels); }
