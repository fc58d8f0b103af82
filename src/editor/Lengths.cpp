#include "editor/Lengths.h"

#include "base/Numbers.h"
#include "core/SettingsManager.h"
#include "data/DataManager.h"
#include "editor/KameraMovement.h"
#include "editor/Shapes.h"
#include "engine/resources/Load.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "model/Element.h"
#include "model/Wand.h"
#include "view/Pick.h"

REGISTER_COMPONENT(Lengths)

namespace {

constexpr float BESIDE_WALL = 22, BESIDE_LABELS = 50, ABOVE_FINGER = 100;  // canvas units
constexpr float NEAR_WALL = 10;                                            // the same: where doors and heaters are met
constexpr float TO_WALL = 7;      // the same: fingers reach a label from its wall, and a tile from beyond the label
constexpr float FOR_MARKER = 24;  // the same, above a chosen element
constexpr float TOP = 190, BOTTOM = 100;                    // of the screen: the controls, and a text beside them
constexpr float FROM_HOUSE = 1;                             // metres; beyond the tiles while the user draws
constexpr float FOR_CALCULATOR = 0.7f, FOR_DIGITS = 0.38f;  // of the height, from below

std::string InMetres(double length) { return Numbers::ForUser(Numbers::DoubleToString(length, "0.##")) + " m"; }

}

// The length of one wall, beside it.
class Lengths::Label : public MeasuredWall {
public:
    Label(Lengths& owner, Wand& wall) : m_owner(&owner), m_wall(&wall) {
        m_field = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/WalllengthInput"), &owner.Host())
                      ->Get<WalllengthInput>();
        m_text = m_field->Find<Text>("Text");
        m_plain = m_text->Color;
        const PlanWall plan = wall.Plan();
        m_field->Find<Rect>("Reach")->At = {0, plan.AlongX() && plan.Upwards() ? -TO_WALL : TO_WALL};
        m_field->OnValueChanged.Add(&owner, [this](double length) { Change(Decimal(length)); });
    }
    ~Label() override {
        if (m_field) Destroy(m_field->Host());
    }

    Wand* Measures() const { return m_wall.Raw(); }
    void Refresh(bool editable) {
        m_field->SetValue(Length());
        m_field->SetInteractable(editable);
        m_field->Get<Image>()->Touch = m_field->Find<Image>("Reach")->Touch = editable;  // else what lies below has it
        m_stepsAside = !editable;
        const Record* chosen = m_owner->m_editor->Element->Raw();
        Highlight(chosen == Measures());
        const bool marked = std::ranges::any_of(m_wall->Elemente(), [&](const Record* one) { return one == chosen; });
        m_away = BESIDE_WALL + (marked && m_wall->Ausrichtung == WandAusrichtung::oben ? FOR_MARKER : 0);
    }
    void Place(Lengths& owner) {
        const PlanWall wall = m_wall->Plan();
        const vec2 along = wall.AlongX() ? vec2(1, 0) : vec2(0, 1);
        const vec2 outwards = vec2(along.y, along.x) * (wall.Upwards() ? 1.0f : -1.0f);
        const Vector3d middle = wall.At(wall.Center(), wall.Outer());
        const vec2 foot(float(middle.x), float(middle.z));
        Rect& label = *Rect::Of(m_field->Host());
        const float unit = owner.Unit();
        const float farthest = std::max(0.0f, (float(wall.High - wall.Low) - label.Width() * unit) / 2);
        const float aside = m_stepsAside ? Aside(foot + outwards * NEAR_WALL * unit, along, farthest, unit) : 0;
        label.At = owner.ToUnits(foot + along * aside) + outwards * m_away;
        m_field->Host().SetTurn(TurnOf({0, 0, wall.AlongX() ? 0.0f : wall.Upwards() ? 90.0f : -90.0f}));
    }
    // In an inner corner two labels would meet: the level one gives way to the upright one.
    void GiveWayTo(const Label& other) {
        if (!m_wall->Plan().AlongX() || other.m_wall->Plan().AlongX()) return;
        Rect& mine = *Rect::Of(m_field->Host());
        const float space = (mine.Width() + mine.Height()) / 2 + 2;
        const vec2 there = Rect::Of(other.m_field->Host())->At, away = *mine.At - there;
        constexpr float MAY_OVERLAP = 12;  // around a room that is seen small
        if (std::abs(away.x) < space - MAY_OVERLAP && std::abs(away.y) < space - MAY_OVERLAP)
            mine.At = {there.x + std::copysign(space, away.x), mine.At->y};
    }

    double Length() const override { return m_wall ? double(m_wall->Inside().Length()) : 0; }
    int Number() const override { return m_wall ? *m_wall->SortNum : 0; }
    std::vector<std::shared_ptr<MeasuredWall>> WallsOfRoom() const override { return m_owner->Walls(); }
    Ref<WalllengthInput> Field() const override { return m_field; }
    void HighlightInputfield(bool highlighted) override {
        Highlight(highlighted);
        if (highlighted && m_wall) m_owner->ShowAboveKeypad(*m_wall);
    }

private:
    // How far from the middle of the wall it covers no door or heater; 0 if it does so everywhere.
    static float Aside(vec2 middle, vec2 along, float farthest, float unit) {
        constexpr float END = 38;  // units from its middle
        const auto covers = [&](float aside) {
            return std::ranges::any_of(std::array{-END, 0.0f, END}, [&](float part) {
                const vec2 point = middle + along * (aside + part * unit);
                return bool(Pick({{point.x, 1, point.y}, {0, -1, 0}}, Only(Seen::Tuer, Seen::Heizung)));
            });
        };
        for (const float share : {0.0f, -0.5f, 0.5f, -1.0f, 1.0f})
            if (!covers(share * farthest)) return share * farthest;
        return 0;
    }

    void Highlight(bool highlighted) {
        if (!m_text) return;
        m_text->Color = highlighted ? Colour(200 / 255.0f, 0, 0) : m_plain;
        m_text->FontSize = highlighted ? 22.0f : 18.0f;
    }
    void Change(const Decimal& length) {
        if (!m_wall) return;
        m_field->SetValue(Length());  // until the user has said where the room shall grow
        m_owner->m_editor->Screen->AskDirection(
            *m_wall, length > m_wall->Inside().Length(), [wall = m_wall, length](WandAusrichtung towards) {
                if (wall) RaumVerlaengernVerkuerzen(*RoomManager::Instance(), *wall, length, towards);
            });
    }

    Ref<Lengths> m_owner;
    Ref<Wand> m_wall;
    Ref<WalllengthInput> m_field;
    Ref<Text> m_text;
    Colour m_plain;
    float m_away = BESIDE_WALL;
    bool m_stepsAside = false;
};

void Lengths::OnCreate() {
    m_editor = RoomManager::Instance();
    Find("Live")->Active = false;
    m_editor->OnChange.Add(this, [this] { m_isOld = true; });
    Transaction::OnCommit.Add(this, [this](const Changes&) { m_isOld = true; });
}

std::vector<std::shared_ptr<MeasuredWall>> Lengths::Walls() const { return {m_labels.begin(), m_labels.end()}; }

void Lengths::ShowLive(vec2 pixel, const std::optional<Decimal>& length) {
    if (m_isDrawing != length.has_value()) {
        m_isDrawing = length.has_value();
        Refresh();
    }
    const Ref<Object> live = Find("Live");
    live->Active = m_isDrawing;
    if (!length) return;
    Rect::Of(*live)->At = Rect::Of(Host())->ToUnits(pixel) + vec2(0, ABOVE_FINGER);
    Find<Text>("LiveText")->Text = InMetres(double(*length));
}

void Lengths::Refresh() {
    m_isOld = false;
    const bool plan = DataManager::Current_Haus && m_editor->Mode != SceneMode::Raum3D;
    m_extent.reset();
    if (plan && !m_isDrawing) MeasureStorey();
    Find("Breite")->Active = Find("Laenge")->Active = m_extent.has_value();

    const bool shown = plan && !m_isDrawing && *m_editor->Room && m_editor->Tool != KonstruktionsModi::Loeschen &&
                       m_editor->Tool != KonstruktionsModi::Bauteile;
    std::vector<std::shared_ptr<Label>> labels;
    if (shown)
        for (Wand& wall : (*m_editor->Room)->RaumWaende) {
            const auto known = std::ranges::find(m_labels, &wall, &Label::Measures);
            labels.push_back(known != m_labels.end() ? *known : std::make_shared<Label>(*this, wall));
            labels.back()->Field()->SetWall(labels.back());
            labels.back()->Refresh(m_editor->Mode == SceneMode::RaumGrundriss);
        }
    m_labels = std::move(labels);
}

void Lengths::MeasureStorey() {
    for (const PlanRoom& room : m_editor->CurrentStorey().Plan())
        for (const PlanWall& wall : room.Walls)
            for (const Decimal& end : {wall.Low, wall.High}) {
                const Vector3d corner = wall.At(end, wall.Outer());
                const vec2 point(float(corner.x), float(corner.z));
                if (!m_extent) m_extent.emplace(point, point);
                m_extent = {glm::min(m_extent->first, point), glm::max(m_extent->second, point)};
            }
}

void Lengths::ShowAboveKeypad(const Wand& wall) const {
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    const PlanWall plan = wall.Plan();
    const Vector3d middle = plan.At(plan.Center(), plan.Line);
    const vec2 pixel(cameras->Cam2D->ToScreen({float(middle.x), 0, float(middle.z)}));
    const float covered = SettingsManager::ZahlenEingabeMode == 0 ? FOR_CALCULATOR : FOR_DIGITS;
    const float lowest = cameras->Cam2D->Pixels().Size.y * covered;
    if (pixel.y < lowest) cameras->Drag(pixel, {pixel.x, lowest});
}

vec2 Lengths::ToUnits(vec2 plan) {
    return Rect::Of(Host())->ToUnits(vec2(KameraMovement::Instance()->Cam2D->ToScreen({plan.x, 0, plan.y})));
}

float Lengths::Unit() { return 1 / (ToUnits({1, 0}).x - ToUnits({0, 0}).x); }

void Lengths::PlaceLine(const char* name, float length, vec2 from, vec2 to) {
    Rect* line = Rect::Of(*Find(name));
    const vec2 a = ToUnits(from), b = ToUnits(to), way = glm::abs(b - a);
    line->At = (a + b) / 2.0f;
    line->Size = glm::max(way, vec2(2));
    Find<Text>(std::string(name) + "Text")->Text = InMetres(length);
}

void Lengths::OnLateFrame() {
    if (m_isOld) Refresh();
    for (const auto& label : m_labels) label->Place(*this);
    for (const auto& label : m_labels)
        for (const auto& other : m_labels) label->GiveWayTo(*other);
    if (!m_extent) return;
    const auto& [low, high] = *m_extent;
    const bool tiles = m_editor->Mode == SceneMode::RaumGrundriss &&
                       (m_editor->Tool == KonstruktionsModi::Bauen || m_editor->Tool == KonstruktionsModi::Assistent);
    const float away = std::max(tiles ? float(m_editor->Grid()) + 0.5f : FROM_HOUSE, BESIDE_LABELS * Unit());

    // The width stands above the house where the controls would cover it below.
    const float half = Get<Rect>()->Height() / 2, below = low.y - away, above = high.y + away;
    const bool isAbove = ToUnits({0, below}).y < BOTTOM - half && ToUnits({0, above}).y < half - TOP;
    const float height = isAbove ? above : below;
    PlaceLine("Breite", high.x - low.x, {low.x, height}, {high.x, height});
    Find<Rect>("BreiteText")->At = {0, isAbove ? 8 : -30};
    PlaceLine("Laenge", high.y - low.y, {high.x + away, low.y}, {high.x + away, high.y});
}
