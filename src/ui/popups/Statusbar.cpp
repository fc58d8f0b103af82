#include "ui/popups/Statusbar.h"

#include "engine/base/Clock.h"
#include "engine/base/EnumTable.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/animation/StepAnimation.h"

namespace {

constexpr EnumTable<StatusType, const char*> STATUS_ICONS({"", "icon_info", "icon_warning", "icon_error"});

Ref<Object> g_bar;
int g_warned = -1;  // frame of the last warning or error

}

void Statusbar::SetParent(Ref<Rect> parent) {
    if (g_bar && !g_bar->Destroyed())
        g_bar->SetParent(parent->Host(), Keep::Local);
    else
        g_bar = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/Statusbar"), parent->Host());
}

void Statusbar::Log(const std::string& text, StatusType type) {
    OnLog.Raise(text, type);
    if (!g_bar) return;
    // A warning about a change counts more than the notice that follows in the same frame.
    if (type > StatusType::Info) g_warned = Clock::Frame();
    if (type == StatusType::Info && g_warned == Clock::Frame()) return;
    g_bar->Find<Text>("Text")->Text = text.substr(0, text.find('\n'));
    const Ref<Image> icon = g_bar->Find<Image>("Icon");
    icon->Host().Active = type != StatusType::None;
    if (type != StatusType::None) icon->Sprite = Load<Sprite>(std::string("Icons/") + STATUS_ICONS[type]);
}

void Statusbar::Hide(bool hide) {
    if (!g_bar) return;
    const Ref<Rect> rect = g_bar->Get<Rect>();
    g_bar->GetOrAdd<StepAnimation>()->To({rect->At->x, hide ? -rect->Height() : 0}, 0.1f);
}
