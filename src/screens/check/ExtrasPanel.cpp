#include "screens/check/ExtrasPanel.h"

#include "core/Logger.h"
#include "core/MainManager.h"
#include "engine/device/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "house3d/HouseCamera.h"
#include "ui/animation/Slide.h"
#include "ui/controls/RepeatedButtonClick.h"

REGISTER_COMPONENT(ExtrasPanel)

namespace {

const struct {
    Extras Extra;
    const char *Button, *Shown;
    I18n_String Notice;
} EXTRAS[] = {{Extras::Summary,
               "ButtonSummary",
               "PanelSummary",
               {"In den Zusammenfassungs-Modus gewechselt (Zusammenfassung ist scrollbar)",
                "Changed to summary mode (summary is scrollable)"}},
              {Extras::FreeRide,
               "ButtonFreeMode",
               "CameraControl",
               {"In den Freifahrts-Modus gewechselt", "Changed to free flight"}},
              {Extras::Presentation,
               "ButtonPresentation",
               "PanelFPS",
               {"In den Präsentations-Modus gewechselt", "Changed to presentation mode"}}};

// What a held button of free flight adds to the camera's position or rotation in each fixed step.
constexpr float STEP = 0.8f;  // scene units or degrees
constexpr struct {
    const char* Button;
    vec3 Movement, Turn;
} FLIGHT[] = {{"Forward", {0, 0, STEP}, {}},     {"Backward", {0, 0, -STEP}, {}},  {"StrafeLeft", {-STEP, 0, 0}, {}},
              {"StrafeRight", {STEP, 0, 0}, {}}, {"Up", {0, STEP, 0}, {}},         {"Down", {0, -STEP, 0}, {}},
              {"RotateUp", {}, {-STEP, 0, 0}},   {"RotateDown", {}, {STEP, 0, 0}}, {"RotateLeft", {}, {0, -STEP, 0}},
              {"RotateRight", {}, {0, STEP, 0}}};

}

void ExtrasPanel::OnCreate() {
    m_box = Find<Rect>("Box");
    Find<Button>("ButtonSelected")->OnClick.Add(this, [this] {
        const float from = m_box->At->x, to = from == 0 ? SlideDistance() : 0;
        Add<Slide>()->AnimateWith([this, from, to](float done) { SetShift(glm::mix(from, to, done)); }, 0.06f);
    });
    Screen::OnResize.Add(this, [this] {
        if (!MainManager::TutorialActive) SetShift(SlideDistance());  // the tour presses buttons in the open box
    });
    for (const auto& [extra, button, shown, notice] : EXTRAS)
        Find<Button>(button)->OnClick.Add(this, [extra = extra] { EnergyCheck::Existing()->Extra = extra; });
    for (const auto& [button, movement, turn] : FLIGHT)
        Find(button)->Below<RepeatedButtonClick>()->OnButtonPress.Add(
            this, [movement = movement, turn = turn] { Scene::Get<HouseCamera>()->Fly(movement, turn); });
}

void ExtrasPanel::Show(Extras chosen) {
    for (const auto& [extra, button, shown, notice] : EXTRAS) {
        Find(shown)->Active = extra == chosen;
        Find(button)->Find("Active")->Active = extra == chosen;
        if (extra != chosen) continue;
        Find<Image>("ButtonSelected/Picture")->Sprite = *Find(button)->Find<Image>("Picture")->Sprite;
        Logger::LogUI(notice.Text(), StatusType::Info);
    }
}

// --- Sliding

void ExtrasPanel::OnActivate() { SetShift(0); }

float ExtrasPanel::SlideDistance() const { return m_box->Width() - Find<Rect>("ButtonSelected")->Width(); }

void ExtrasPanel::SetShift(float shift) {
    m_box->At = {shift, m_box->At->y};
    Find("Items")->Active = shift < SlideDistance();
}
