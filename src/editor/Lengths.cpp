#include "editor/Lengths.h"

#include "base/Numbers.h"
#include "core/SettingsManager.h"
#include "data/DataManager.h"
#include "editor/KameraMovement.h"
#include "editor/Shapes.h"
#include "engine/base/Areas.h"
#include "engine/resources/Load.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "model/Element.h"
#include "model/Wand.h"
#include "view/PlanView.h"

REGISTER_COMPONENT(Lengths)

namespace {

// Distances and sizes in canvas units.
constexpr float BESIDE_WALL = 22, CLOSE_TO_WALL = 12.5f;  // distance of a label from its wall; less in narrow places
constexpr float BESIDE_LABELS = 58;                       // distance of dimension lines from the house
constexpr float FROM_LINE = 16;                           // distance of a text from its dimension line
constexpr float FROM_FINGER = 100;                        // distance of the length being drawn from the finger
constexpr float LETTERS = 16, AROUND = 3;                 // height of the digits, and least margin around them
constexpr float TO_WALL = 9;              // offset of a label's touch area towards its wall, away from the tiles
constexpr float FOR_MARKER = 24;          // space for the marker above a chosen element
constexpr float FOR_FINGER = 8;           // size of the area kept free for touches at the centre of a tile or room
constexpr float TOP = 190, BOTTOM = 100;  // margins of the screen that controls and their texts cover

constexpr float FROM_HOUSE = 1;  // least distance from the house to its dimension lines, in metres
constexpr float FOR_CALCULATOR = 0.7f, FOR_DIGITS = 0.38f;  // estimated height of the keypad, as part of the screen
constexpr vec2 FOR_LENGTH(0.05f, 0.12f);  // margins for a label beside the keypad: parts of the width and the height

Area Grown(const Area& area, float by) { return {area.Low - by, area.Size + 2 * by}; }
bool Covers(const Area& place, const std::vector<Area>& others) {
    return std::ranges::any_of(others, [&](const Area& other) { return Overlap(place, other); });
}

// "3,5 m"
std::string InMetres(double length) {
    return Numbers::WithSystemSeparator(Numbers::DoubleToString(length, "0.##")) + " m";
}

}

// The label with the length of one wall, placed beside the wall.
class Lengths::Label : public MeasuredWall, public std::enable_shared_from_this<Lengths::Label> {
public:
    Label(Lengths& owner, Wand& wall) : m_owner(&owner), m_wall(&wall) {
        m_field = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/WalllengthInput"), &owner.Host())
                      ->Get<WalllengthInput>();
        m_text = m_field->Find<Text>("Text");
        m_plain = m_text->Color;
        m_whole = Rect::Of(m_field->Host())->Size;
        m_field->Allowed = [this] { return m_wall ? m_wall->LimitsOf(m_wall->LichteLaenge) : Limits(); };
    }
    ~Label() override {
        if (m_field) Destroy(m_field->Host());
    }

    Wand* Measures() const { return m_wall.Raw(); }
    void Refresh(bool editable) {
        m_field->SetValue(Length());
        m_field->SetInteractable(editable);
        // While lengths cannot be edited, a label is a plain number, and touches go through to the plan.
        m_field->Get<Image>()->Enabled = m_field->Get<Button>()->Enabled = editable;
        for (const char* part : {"Reach", "Edge"}) m_field->Find(part)->Active = editable;
        const Record* chosen = m_owner->m_editor->Element->Raw();
        Highlight(chosen == Measures());
        const bool marked = std::ranges::any_of(m_wall->Elemente(), [&](const Record* one) { return one == chosen; }) ||
                            (chosen == Measures() && !editable);  // walls have markers only while labels are read-only
        m_away = BESIDE_WALL + (marked && m_wall->Ausrichtung == WandAusrichtung::oben ? FOR_MARKER : 0);
        m_isEditable = editable;
    }
    // Moves the label to a free place and adds the place to `letters`, or hides the label if there is none.
    void Place(std::vector<Area>& letters, const std::vector<Area>& fingers, const std::vector<Area>& lines) {
        const std::optional<Area> place = FreePlace(letters, fingers, lines);
        m_field->Host().Active = place.has_value();
        if (!place) return;
        const PlanWall wall = m_wall->Plan();
        const bool level = wall.AlongX();
        const vec2 size = level ? place->Size : vec2(place->Size.y, place->Size.x);
        Rect::Of(m_field->Host())->Size = size;
        letters.push_back(Grown(*place, -AROUND));
        m_field->Find("Face")->Active = m_isEditable || Covers(*place, lines);  // on a line, digits need a background
        const vec2 middle = place->Centre(), toWall = FootOf(wall, wall.Inner()) - middle;
        Rect::Of(m_field->Host())->At = middle;
        m_field->Host().SetRotation(RotationOf({0, 0, level ? 0.0f : 90.0f}));
        m_field->Find<Rect>("Reach")->At = {0, std::copysign(TO_WALL, level ? toWall.y : -toWall.x)};
    }

    // Switches the enlarged touch area of the label off where it would cover another label.
    void LeaveRoomFor(const std::vector<std::shared_ptr<Label>>& others) {
        const auto boxOf = [](const Ref<Object>& part) { return part->Get<Rect>()->ScreenBox(); };
        const Ref<Object> reach = m_field->Find("Reach");
        reach->Active = m_isEditable && std::ranges::none_of(others, [&](const auto& other) {
                            const Ref<Object> field = other->m_field->Host();
                            return other.get() != this && field->Active && Overlap(boxOf(reach), boxOf(field));
                        });
    }

    bool IsHighlighted() const { return m_isHighlighted; }
    double Priority() const { return m_isHighlighted || (m_isEditable && Number() == 0) ? INFINITY : Length(); }
    double Length() const override { return m_wall ? double(m_wall->Inside().Length()) : 0; }
    int Number() const override { return m_wall ? *m_wall->SortNum : 0; }
    std::vector<std::shared_ptr<MeasuredWall>> WallsOfRoom() const override { return m_owner->Walls(); }
    Ref<WalllengthInput> Field() const override { return m_field; }
    void SetLength(double metres, std::function<void(bool isRefused)> then) override {
        const Decimal length(metres);
        m_owner->m_editor->Screen->AskDirection(
            *m_wall, length > m_wall->Inside().Length(),
            [self = shared_from_this(), length, then = std::move(then)](WandAusrichtung towards) {
                Wand* const wall = self->Measures();
                const bool isChosen = wall && towards != WandAusrichtung::none;
                then(isChosen && !RaumVerlaengernVerkuerzen(*RoomManager::Instance(), *wall, length, towards));
            });
    }
    void HighlightInputfield(bool highlighted) override {
        Highlight(highlighted);
        if (highlighted && m_wall) m_owner->ShowAboveKeypad(*m_wall);
    }

private:
    // The best free place. If space is scarce, the label becomes smaller, then ignores the margins around other labels,
    // and at last covers a line of the plan.
    std::optional<Area> FreePlace(const std::vector<Area>& letters, const std::vector<Area>& fingers,
                                  const std::vector<Area>& lines) const {
        const vec2 least = vec2(m_text->PreferredWidth(), LETTERS) + 2 * AROUND;
        const struct {
            vec2 size;
            float apart;  // distance from the digits of other labels
            bool mayCross;
        } attempts[] = {{m_isEditable ? m_whole : least, AROUND, false},  // a label that cannot be edited has no border
                        {least, AROUND, false},
                        {least, 0, false},
                        {least, 0, true}};
        for (const auto& [size, apart, mayCross] : attempts)
            for (const Area& place : Places(size))
                if (!Covers(place, fingers) && !Covers(Grown(place, apart), letters) &&
                    (mayCross || !Covers(place, lines)))
                    return place;
        return std::nullopt;
    }
    // Possible places, the best first: outside of the wall, closer to the wall, in the room, and on the wall, where
    // only a label with a background is legible. At each distance, the centre of the wall comes first.
    std::vector<Area> Places(vec2 lying) const {
        const PlanWall wall = m_wall->Plan();
        const bool level = wall.AlongX();
        const vec2 along = level ? vec2(1, 0) : vec2(0, 1), size = level ? lying : vec2(lying.y, lying.x);
        const vec2 outwards = vec2(along.y, along.x) * (wall.FacesUpOrRight() ? 1.0f : -1.0f);
        const vec2 outside = FootOf(wall, wall.Outer()), inside = FootOf(wall, wall.Inner());
        const float farthest = std::max(0.0f, (float(wall.Length()) / m_owner->Unit() - lying.x) / 2);
        std::vector<vec2> across{outside + outwards * m_away, outside + outwards * CLOSE_TO_WALL,
                                 inside - outwards * BESIDE_WALL};
        if (m_isEditable) across.push_back((outside + inside) / 2.0f);
        std::vector<Area> places;
        for (const vec2 beside : across)
            for (const float share : {0.0f, -0.5f, 0.5f, -1.0f, 1.0f})
                places.push_back({beside + along * (share * farthest) - size / 2.0f, size});
        return places;
    }
    // The centre of a wall on the face at `across`, in canvas units.
    vec2 FootOf(const PlanWall& wall, const Decimal& across) const {
        const Vector3d point = wall.At(wall.Center(), across);
        return m_owner->ToUnits({float(point.x), float(point.z)});
    }

    void Highlight(bool highlighted) {
        m_isHighlighted = highlighted;
        if (!m_text) return;
        m_text->Color = highlighted ? Palette<"error"> : m_plain;
        m_text->FontSize = highlighted ? 22.0f : 18.0f;
        m_field->Find("Ring")->Active = highlighted;
    }

    Ref<Lengths> m_owner;
    Ref<Wand> m_wall;
    Ref<WalllengthInput> m_field;
    Ref<Text> m_text;
    Colour m_plain;
    float m_away = BESIDE_WALL;
    vec2 m_whole{0};  // preferred size of the label
    bool m_isEditable = false, m_isHighlighted = false;
};

void Lengths::OnCreate() {
    m_editor = RoomManager::Instance();
    Find("Live")->Active = false;
    m_editor->OnChange.Add(this, [this] { m_isOld = true; });
    Transaction::OnCommit.Add(this, [this](const Changes&) { m_isOld = true; });
}

std::vector<std::shared_ptr<MeasuredWall>> Lengths::Walls() {
    if (m_isOld) Refresh();
    return {m_labels.begin(), m_labels.end()};
}

void Lengths::ShowLive(vec2 pixel, const std::optional<Decimal>& length) {
    if (m_isDrawing != length.has_value()) {
        m_isDrawing = length.has_value();
        m_isOld = true;
    }
    const Ref<Object> live = Find("Live");
    live->Active = m_isDrawing;
    if (!length) return;
    Find<Text>("LiveText")->Text = InMetres(double(*length));

    // Place the length above the finger; where controls are in the way, to the left or else to the right of the finger.
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    const vec2 middle = Get<Rect>()->ToUnits(cameras->Cam2D->Pixels().Centre());
    const vec2 finger = Get<Rect>()->ToUnits(pixel) - middle, half = *Rect::Of(*live)->Size / 2.0f;
    const Area free = cameras->BetweenControls();
    const vec2 low = free.Low + half, high = free.High() - half;
    vec2 place = finger + vec2(0, FROM_FINGER);
    if (place.y > high.y) place = finger + vec2(finger.x - FROM_FINGER < low.x ? FROM_FINGER : -FROM_FINGER, 0);
    Rect::Of(*live)->At = middle + glm::clamp(place, low, high);
}

void Lengths::Refresh() {
    m_isOld = false;
    const bool plan = DataManager::Current_Haus && m_editor->Mode != SceneMode::Raum3D;
    m_extent.reset();
    if (plan && !m_isDrawing) MeasureStorey();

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
    std::ranges::stable_sort(m_labels, {}, &Label::Number);
    for (const auto& label : m_labels) label->Field()->Host().MoveTo(Host().ChildCount() - 1);

    m_beside.clear();
    if (!shown || m_editor->Mode != SceneMode::RaumGrundriss) return;  // in other modes, touches go through the labels
    const PlanRoom chosen = (*m_editor->Room)->Plan();
    for (const PlanRoom& room : m_editor->CurrentStorey().Plan())
        if (room.Id != chosen.Id && AreAdjacent(chosen, room))
            std::ranges::copy(Floor(room), std::back_inserter(m_beside));
}

void Lengths::MeasureStorey() {
    vec2 low(INFINITY), high(-INFINITY);
    for (const PlanRoom& room : m_editor->CurrentStorey().Plan())
        for (const PlanWall& wall : room.Walls)
            for (const Decimal& end : {wall.Low, wall.High}) {
                const Vector3d corner = wall.At(end, wall.Outer());
                const vec2 point(float(corner.x), float(corner.z));
                low = glm::min(low, point);
                high = glm::max(high, point);
            }
    if (low.x < high.x) m_extent = Between(low, high);
}

void Lengths::ShowAboveKeypad(const Wand& wall) const {
    const Ref<KameraMovement> cameras = KameraMovement::Instance();
    const PlanWall plan = wall.Plan();
    const Vector3d middle = plan.At(plan.Center(), plan.Line);
    const vec2 pixel(cameras->Cam2D->ToScreen({float(middle.x), 0, float(middle.z)}));
    const float covered = SettingsManager::ZahlenEingabeMode == 0 ? FOR_CALCULATOR : FOR_DIGITS;
    const Area picture = cameras->Cam2D->Pixels();
    const vec2 seen = glm::clamp(pixel, picture.Low + picture.Size * vec2(FOR_LENGTH.x, covered),
                                 picture.High() - picture.Size * FOR_LENGTH);
    if (seen != pixel) cameras->Drag(pixel, seen);
}

vec2 Lengths::ToUnits(vec2 plan) {
    return Rect::Of(Host())->ToUnits(vec2(KameraMovement::Instance()->Cam2D->ToScreen({plan.x, 0, plan.y})));
}

float Lengths::Unit() { return 1 / (ToUnits({1, 0}).x - ToUnits({0, 0}).x); }

void Lengths::PlaceLine(const char* name, float length, vec2 from, vec2 to) {
    Rect* line = Rect::Of(*Find(name));
    const vec2 a = ToUnits(from), b = ToUnits(to), size = glm::abs(b - a);
    line->At = (a + b) / 2.0f;
    line->Size = glm::max(size, vec2(2));
    Find<Text>(std::string(name) + "Text")->Text = InMetres(length);
}

float Lengths::FromHouse(float unit, bool tiles) {
    return std::max(tiles ? float(RoomManager::Instance()->Grid()) + 0.5f : FROM_HOUSE, BESIDE_LABELS * unit);
}

// Places the label being edited and that of wall 0, with which Tab begins, before the others, which follow by length.
// While no length is being typed, the centres of tiles and of adjoining rooms stay free for touches.
void Lengths::PlaceLabels() {
    if (!*m_editor->Room) m_labels.clear();  // the room was deleted with its house
    if (m_labels.empty()) return;
    const vec2 origin = ToUnits({0, 0});
    const float unit = Unit();
    std::vector<Area> letters, fingers, lines;
    const bool isTyping = std::ranges::any_of(m_labels, [](const auto& label) { return label->IsHighlighted(); });
    const auto keepFree = [&](const std::vector<PlanRect>& places) {
        for (const PlanRect& place : places) {
            const vec2 middle(float(place.Left + place.Right) / 2, float(place.Low + place.High) / 2);
            fingers.push_back({origin + middle / unit - FOR_FINGER / 2, vec2(FOR_FINGER)});
        }
    };
    if (!isTyping) {
        keepFree(PlanView::Instance()->Tiles());
        keepFree(m_beside);
    }
    for (const Area& line : PlanView::Instance()->LinesIn(**m_editor->Room, BESIDE_LABELS * unit))
        lines.push_back({origin + line.Low / unit, line.Size / unit});
    std::vector<std::shared_ptr<Label>> labels = m_labels;
    std::ranges::stable_sort(labels, std::greater(), [](const auto& label) { return label->Priority(); });
    for (const auto& label : labels) label->Place(letters, fingers, lines);
    for (const auto& label : labels) label->LeaveRoomFor(labels);
}

void Lengths::OnLateFrame() {
    if (m_isOld || !DataManager::Current_Haus) Refresh();  // no house is open while houses are switched
    Find("Breite")->Active = Find("Laenge")->Active = bool(m_extent);
    PlaceLabels();
    if (!m_extent) return;
    const vec2 low = m_extent->Low, high = m_extent->High();
    const bool tiles = m_editor->Mode == SceneMode::RaumGrundriss &&
                       (m_editor->Tool == KonstruktionsModi::Bauen || m_editor->Tool == KonstruktionsModi::Assistent);
    const float away = FromHouse(Unit(), tiles);

    // The width of the house is shown below it. If controls would cover the line there, it moves above the house; if
    // there is no space either, the text moves to the end of the line.
    const float half = Get<Rect>()->Height() / 2, below = low.y - away, above = high.y + away;
    const bool isCovered = ToUnits({0, below}).y < BOTTOM - half;
    const bool isAbove = isCovered && ToUnits({0, above}).y < half - TOP;
    const float height = isAbove ? above : below;
    PlaceLine("Breite", high.x - low.x, {low.x, height}, {high.x, height});
    const float letters = Find<Text>("BreiteText")->PreferredWidth();
    const float beside = (Find<Rect>("Breite")->Width() + letters) / 2 + FROM_LINE;
    const float most = (Get<Rect>()->Width() - letters) / 2 - BOTTOM - ToUnits((low + high) / 2.0f).x;
    Find<Rect>("BreiteText")->At = isAbove         ? vec2(0, 8)
                                   : !isCovered    ? vec2(0, -30)
                                   : beside < most ? vec2(beside, -11)
                                                   : vec2(most, 8);
    PlaceLine("Laenge", high.y - low.y, {high.x + away, low.y}, {high.x + away, high.y});

    // The text of the vertical line is rotated by 90° if the screen ends close to the line.
    const Ref<Text> text = Find<Text>("LaengeText");
    const float width = text->PreferredWidth();
    const bool lies = ToUnits(high + away).x + FROM_LINE + width < Get<Rect>()->Width() / 2;
    text->Get<Rect>()->At = {lies ? FROM_LINE + width / 2 : FROM_LINE, 0};
    text->Host().SetRotation(RotationOf({0, 0, lies ? 0.0f : 90.0f}));
}
