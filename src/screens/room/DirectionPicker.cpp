#include "screens/room/DirectionPicker.h"

#include "core/MainManager.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "ui/I18nText.h"

REGISTER_COMPONENT(DirectionPicker)

namespace {

constexpr Colour SHORTER = Colour::Of(0xFF6464);

constexpr struct {
    const char* Name;
    WandAusrichtung Side;
    bool UpDown;
} BUTTONS[] = {{"UpButton", WandAusrichtung::oben, true},
               {"DownButton", WandAusrichtung::unten, true},
               {"LeftButton", WandAusrichtung::links, false},
               {"RightButton", WandAusrichtung::rechts, false}};

}

void DirectionPicker::Describe(Kind& kind) { kind.Brings<Rect>(); }

void DirectionPicker::OnCreate() {
    m_lock = MainManager::LockRaycast.Hold();
    for (const auto& button : BUTTONS)
        Find(button.Name)->Find<Button>("Button Layer")->OnClick.Add(this, [this, side = button.Side] { Close(side); });
    Find<Button>("CloseButton/Layer")->OnClick.Add(this, &DirectionPicker::CloseButtonClicked);
}

// The arrows point to where the wall moves: outwards, or back into the room.
void DirectionPicker::Initialize(bool upDown, bool extend, std::function<void(WandAusrichtung)> answer) {
    m_answer = std::move(answer);
    Find<I18nText>("Text")->i18n_text = extend ? "In welche Richtung verlängern?" : "In welche Richtung verkürzen?";
    for (const auto& button : BUTTONS) {
        const Ref<Object> object = Find(button.Name);
        object->Active = button.UpDown == upDown;
        if (extend) continue;
        object->Find<Image>("Button Layer")->Color = SHORTER;
        const Ref<Object> arrow = object->Find("Button Layer/Image");
        arrow->SetLocalScale({-1, 1, 1});
    }
}

void DirectionPicker::Close(WandAusrichtung direction) {
    m_lock.Release();
    const auto answer = std::move(m_answer);
    Destroy(Host());
    if (direction != WandAusrichtung::none) answer(direction);
}
