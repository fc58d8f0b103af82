#include "screens/room/DirectionPicker.h"

#include <cfloat>

#include "core/MainManager.h"
#include "editor/KameraMovement.h"
#include "editor/RoomManager.h"
#include "engine/app/App.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "model/Geschoss.h"
#include "ui/I18nText.h"

REGISTER_COMPONENT(DirectionPicker)

namespace {

constexpr PaletteColour SHORTER = Palette<"shorter">;

constexpr struct {
    const char* Name;
    WandAusrichtung Side;
    vec2 Direction;
    Key Outwards, Inwards;  // arrow keys that choose the side, to lengthen and to shorten
    bool UpDown() const { return Direction.x == 0; }
} ARROWS[] = {{"UpButton", WandAusrichtung::oben, {0, 1}, Key::Up, Key::Down},
              {"DownButton", WandAusrichtung::unten, {0, -1}, Key::Down, Key::Up},
              {"LeftButton", WandAusrichtung::links, {-1, 0}, Key::Left, Key::Right},
              {"RightButton", WandAusrichtung::rechts, {1, 0}, Key::Right, Key::Left}};

}

void DirectionPicker::Describe(Kind& kind) { kind.Requires<Rect>(); }

void DirectionPicker::OnCreate() {
    m_lock = MainManager::LockRaycast.Hold();
    App::OnClose.Add(this, [] { App::CancelQuit(); });  // the typed length waits for the answer
    for (const auto& button : ARROWS)
        Find(button.Name)->Find<Button>("Button Layer")->OnClick.Add(this, [this, side = button.Side] { Close(side); });
    Find<Button>("CloseButton/Layer")->OnClick.Add(this, &DirectionPicker::CloseButtonClicked);
}

bool DirectionPicker::OnStroke(const Stroke& stroke) {
    if (stroke.Is(Key::Escape)) CloseButtonClicked();
    const auto* const meant = std::ranges::find_if(ARROWS, [&](const auto& button) {
        return !stroke.Repeated && stroke.Is(m_extends ? button.Outwards : button.Inwards) && Find(button.Name)->Active;
    });
    if (meant != std::end(ARROWS)) Close(meant->Side);
    return true;
}

// Turns the arrows to where the wall moves: outwards to lengthen, into the room to shorten.
void DirectionPicker::Initialize(bool upDown, bool extend, std::function<void(WandAusrichtung)> answer) {
    m_answer = std::move(answer);
    m_extends = extend;
    Find<I18nText>("Text")->i18n_text =
        extend ? I18n_String("In welche Richtung verlängern?", "Lengthen in which direction?")
               : I18n_String("In welche Richtung verkürzen?", "Shorten in which direction?");
    for (const auto& button : ARROWS) {
        const Ref<Object> object = Find(button.Name);
        object->Active = button.UpDown() == upDown;
        if (extend) continue;
        object->Find<Image>("Button Layer")->Color = SHORTER;
        const Ref<Object> arrow = object->Find("Button Layer/Image");
        arrow->SetLocalScale({-1, 1, 1});
    }
}

// Places each arrow beside its side of the house. If the house is larger than the screen, the arrow moves to the border
// of the screen and, if there is room, sideways until it is clear of the house.
void DirectionPicker::OnLateFrame() {
    constexpr float BESIDE = 50, QUESTION = 160;  // distances of an arrow's centre; QUESTION leaves room for the text
    const Area house = House(), screen = Get<Rect>()->Box();
    const vec2 from = house.Low - BESIDE, to = house.High() + BESIDE;
    const vec2 low = screen.Low + BESIDE, high = screen.High() - vec2(BESIDE, QUESTION);
    for (const auto& button : ARROWS) {
        const int along = button.UpDown() ? 1 : 0, across = 1 - along;
        vec2 place = glm::clamp(house.Centre() + button.Direction * (to - from) / 2.0f, low, high);
        if (from[along] < low[along] || to[along] > high[along])
            for (const float side : {from[across], to[across]})
                if (low[across] <= side && side <= high[across]) place[across] = side;
        Find<Rect>(button.Name)->At = place - screen.Centre();
    }
}

// The bounding box of the storey's rooms on the screen, in canvas units.
Area DirectionPicker::House() const {
    const Ref<Rect> screen = Get<Rect>();
    const Ref<Camera> camera = KameraMovement::Instance()->Cam2D;
    vec2 low(FLT_MAX), high(-FLT_MAX);
    for (const PlanRoom& room : RoomManager::Instance()->CurrentStorey().Plan())
        for (const PlanWall& wall : room.Walls)
            for (const Decimal& end : {wall.Low, wall.High}) {
                const Vector3d corner = wall.At(end, wall.Outer());
                const vec2 point = screen->ToUnits(vec2(camera->ToScreen({float(corner.x), 0, float(corner.z)})));
                low = glm::min(low, point);
                high = glm::max(high, point);
            }
    return {low, high - low};
}

void DirectionPicker::Close(WandAusrichtung direction) {
    m_lock.Release();
    const auto answer = std::move(m_answer);
    Destroy(Host());
    answer(direction);
}
