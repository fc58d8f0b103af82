#include "ui/popups/ForceRotationScreen.h"

#include "engine/ui/Image.h"
#include "ui/popups/Overlay.h"

namespace {

Overlay g_screen("Prefabs/GUI/ViewElements/ForceRotationScreen");

Routine TurnAgainAndAgain(Ref<Object> phone, Ref<Object> arrow) {
    while (true) {
        phone->SetLocalAngles(vec3(0));
        co_await Seconds(1);
        arrow->Active = true;
        co_await Seconds(1);
        arrow->Active = false;
        phone->SetLocalAngles({0, 0, 270});
        co_await Seconds(1);
    }
}

}

void ForceRotationScreen::ShowScreen() {
    if (IsActive()) return;
    g_screen.Show();
    if (const Ref<Object> screen = g_screen.Shown())
        screen->Get<Image>()->Start(
            TurnAgainAndAgain(screen->Find("InnerPanel/Handy"), screen->Find("InnerPanel/Arrow")));
}

void ForceRotationScreen::HideScreen() { g_screen.Hide(); }
bool ForceRotationScreen::IsActive() { return g_screen.IsShown(); }
