#include "view/PlanView.h"

#include "engine/resources/Load.h"
#include "engine/ui/Canvas.h"
#include "engine/world/Camera.h"
#include "engine/world/Mesh.h"
#include "engine/world/Sprite3D.h"
#include "model/heating/Waermeerzeuger.h"

REGISTER_COMPONENT(PlanView)

namespace {

constexpr float FINGER = 44;         // least size of a touch area, in canvas units
constexpr float HALF_BOILER = 0.4f;  // half the size of the boiler symbol, in metres
constexpr float HALF_TOUCH = 0.25f;  // metres from the centre line within which a wall can always be touched

// Distance of a point from a rectangle; empty outside of the touch area, which is at least `finger` wide and high.
std::optional<float> Distance(vec2 point, const Area& area, float finger) {
    const vec2 half = area.Size * 0.5f, away = glm::abs(point - area.Centre());
    if (glm::any(glm::greaterThan(away, glm::max(half, vec2(finger / 2))))) return std::nullopt;
    return glm::length(glm::max(away - half, vec2(0)));
}

}

float UnitOf(const Camera& camera) {
    const auto canvases = Canvas::Shown();
    return camera.PixelSize() * (canvases.empty() ? 1 : *canvases[0]->Scale);
}

void PlanView::OnCreate() {
    GenericSingleton::OnCreate();
    const auto add = [&](const char* name) {
        const Ref<Object> part = Scene::New(name);
        part->SetParent(&Host(), Keep::Local);
        return part;
    };
    m_drawing = add("Drawing")->Add<Mesh>();
    m_drawing->CastsShadow = m_drawing->ReceivesShadow = false;
    m_boiler = add("Waermeerzeuger")->Add<Sprite3D>();
    m_boiler->Sprite = Load<Sprite>("heating");
    m_boiler->Color = MaterialOf(RoomMaterial::Leaf)->Color;
    m_boiler->Host().SetLocalAngles({90, 0, 0});
    m_boiler->Host().SetLocalScale(vec3(2 * HALF_BOILER / m_boiler->WorldBox().Size().x));
    Transaction::OnCommit.Add(this, &PlanView::Changed);
}

void PlanView::Show(const Shown& shown) {
    if (!m_shown.House || shown.House != m_shown.House) m_rooms.clear();
    if (shown.Sliding != m_shown.Sliding)
        for (const auto& sliding : {shown.Sliding, m_shown.Sliding})
            std::erase_if(
                m_rooms, [&](const auto& known) { return sliding.Element && known.second.Has(sliding.Element.Raw()); });
    m_shown = shown;
    m_isOld = true;
}

void PlanView::ShowBelow(bool shown) {
    m_showsBelow = shown;
    m_isOld = true;
}

void PlanView::ShowTiles(std::vector<PlanRect> tiles, const std::vector<PlanRoom>& drawn) {
    m_tiles = std::move(tiles);
    m_drawn = {drawn.begin(), drawn.end()};
    m_isOld = true;
}

void PlanView::Changed(const Changes& changes) {
    for (Raum* room : changes.AffectedRecords<Raum>()) m_rooms.erase(room);
    m_isOld = true;
}

void PlanView::OnLateFrame() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    // Line widths depend on the zoom: redraw when it has changed by more than 10 %.
    const float unit = UnitOf(*camera), change = unit / m_unit;
    if (!m_isOld && change > 0.9f && change < 1.1f) return;
    m_unit = unit;
    Draw();
}

const SeenRoom& PlanView::Read(Raum& room) {
    const auto [known, isNew] = m_rooms.try_emplace(&room, room);
    if (const auto& sliding = m_shown.Sliding; isNew && sliding.Element)
        known->second.Slide(sliding.Element.Raw(), float(sliding.Along));
    return known->second;
}

template <class Work>
void PlanView::ForRooms(int storey, Work work) {
    const Geschoss* shown = m_shown.House ? m_shown.House->getGeschoss(storey) : nullptr;
    if (!shown) return;
    for (Raum& room : shown->Raeume) work(Read(room));
}

RoomHighlight PlanView::HighlightOf(const SeenRoom& room) const {
    return m_shown.Highlight ? m_shown.Highlight(*room.Source) : RoomHighlight::Plain;
}

void PlanView::Draw() {
    m_isOld = false;
    PlanDrawing drawing(m_unit);
    if (m_showsBelow) ForRooms(m_shown.Storey - 1, [&](const SeenRoom& room) { drawing.AddShadow(room); });
    drawing.AddTiles(m_tiles);
    ForRooms(m_shown.Storey, [&](const SeenRoom& room) {
        const RoomHighlight look = HighlightOf(room);
        const bool furnished = m_shown.Furnishes && look == RoomHighlight::Chosen;
        drawing.AddRoom(room, look, m_shown.Symbols, furnished ? RoomMaterial::WallToFurnish : RoomMaterial::PlanWall);
        if (const auto chosen = room.Find(m_shown.Element.Raw())) drawing.AddFrame(room, *chosen);
    });
    for (const SeenRoom& room : m_drawn) drawing.AddRoom(room, RoomHighlight::Chosen, false);
    m_drawing->Shape = drawing.Build();
    m_drawing->SetMaterials(m_drawing->Shape->get()->Materials);

    const bool hasHeating = m_shown.House && !m_shown.House->AlleWaermeerzeuger.empty();
    const auto boiler = hasHeating ? m_shown.House->Waermeerzeuger().Position() : std::nullopt;
    m_boiler->Host().Active =
        boiler && m_shown.House->Waermeerzeuger().Aufstellraum->ParentGeschoss->SortNum == m_shown.Storey;
    if (boiler) m_boiler->Host().SetLocalPosition(boiler->ToVector3() + vec3(0, 1, 0));
}

std::optional<Area> PlanView::Boiler() const {
    if (!m_boiler->Host().Active) return std::nullopt;
    const vec3 at = m_boiler->Host().LocalPosition();
    return Area{vec2(at.x, at.z) - HALF_BOILER, vec2(2 * HALF_BOILER)};
}

std::vector<Area> PlanView::LinesIn(Raum& around, float beside) {
    const vec2 least = Read(around).Low - beside, largest = Read(around).High + beside;
    std::vector<Area> lines;
    if (const auto boiler = Boiler()) lines.push_back(*boiler);
    ForRooms(m_shown.Storey, [&](const SeenRoom& room) {
        if (glm::any(glm::lessThan(room.High, least)) || glm::any(glm::lessThan(largest, room.Low))) return;
        for (const SeenWall& wall : room.Walls) lines.push_back(Between(wall.At(wall.Low, 0), wall.At(wall.High, 0)));
        if (!m_shown.Symbols) return;
        for (const SeenElement& element : room.Elements) {
            const SeenWall& wall = room.Walls[element.Wall];
            if (element.Layer == Seen::Heizung)
                lines.push_back(PlanDrawing::Symbol(room, element));
            else if (element.Layer == Seen::Tuer && element.InOwnRoom)
                lines.push_back(Between(wall.At(element.Low, 0), wall.At(element.High, element.High - element.Low)));
        }
    });
    return lines;
}

std::optional<vec3> PlanView::Hint() {
    std::optional<vec3> hint;
    ForRooms(m_shown.Storey, [&](const SeenRoom& room) {
        if (const auto chosen = room.Find(m_shown.Element.Raw())) {
            const Area frame = PlanDrawing::Framed(room, *chosen);
            hint = vec3(frame.Centre().x, 0, frame.High().y);
        }
    });
    return hint;
}

Picked PlanView::PickNearest(const Ray& ray, Layers kinds) {
    const vec3 foot = ray.At(-ray.Origin.y / ray.Direction.y);
    const vec2 point(foot.x, foot.z);
    float finger = FINGER * m_unit;
    bool outdoors = true;
    ForRooms(m_shown.Storey, [&](const SeenRoom& seen) {  // in a narrow room, the middle third remains for the room
        if (!seen.Contains(point)) return;
        finger = std::min(finger, seen.WidthAt(point) / 3);
        outdoors = false;
    });
    const float inside = std::max(HALF_TOUCH, std::min(finger, FINGER * m_unit / 2));
    const float outside = outdoors ? inside : HALF_TOUCH;  // indoors, touches farther away are for the room there
    Nearest symbol, wall, room;
    ForRooms(m_shown.Storey, [&](const SeenRoom& seen) {
        if (m_shown.Symbols)
            for (const SeenElement& element : seen.Elements) {
                if (!element.InOwnRoom || !kinds.Has(element.Layer)) continue;
                symbol.Consider(element.Source, Distance(point, PlanDrawing::Symbol(seen, element), finger));
                if (element.Layer == Seen::Tuer)  // the leaf is in the room, which needs space for touches as well
                    symbol.Consider(element.Source, Distance(point, PlanDrawing::Leaf(seen, element), finger / 2));
            }
        // Walls of the chosen room take precedence, unless the point is far behind them, where walls of neighbouring
        // rooms are meant. Of two walls on one line, the one whose room contains the point takes precedence.
        const bool chosen = HighlightOf(seen) == RoomHighlight::Chosen;
        for (const SeenWall& each : seen.Walls) {
            const vec2 place = each.From(point);
            const bool first = chosen && -HALF_TOUCH <= place.y;
            if (kinds.Has(Seen::Wand) && each.Low <= place.x && place.x <= each.High && -outside <= place.y &&
                place.y <= inside)
                wall.Consider(each.Source, std::abs(place.y) + (place.y < 0 ? 0.01f : 0) - (first ? 1.0f : 0));
        }
        if (kinds.Has(Seen::Raum) && seen.Contains(point)) room.Consider(seen.Source, 0.0f);
    });
    if (const auto boiler = Boiler(); boiler && kinds.Has(Seen::Waermeerzeuger))
        symbol.Consider(&m_shown.House->Waermeerzeuger(), Distance(point, *boiler, finger));
    for (const Nearest& nearest : {symbol, wall, room})
        if (nearest.HitRecord) return {nearest.HitRecord, foot};
    return {};
}
