#include "screens/check/ExtrasPanel.h"

#include "core/Logger.h"
#include "engine/resources/Load.h"
#include "house3d/HouseCamera.h"
#include "ui/controls/RepeatedButtonClick.h"

REGISTER_COMPONENT(ExtrasPanel)

namespace {

const struct {
    Extras Extra;
    const char *Button, *Icon, *Shown;
    I18n_String Notice;
} EXTRAS[] = {{Extras::Summary,
               "Summary",
               "Icons/summary",
               "PanelSummary",
               {"In den Zusammenfassungs-Modus gewechselt (Zusammenfassung ist scrollbar)",
                "Changed to summary mode (summary is scrollable)"}},
              {Extras::FreeRide,
               "FreeMode",
               "Icons/cam",
               "CameraControl",
               {"In den Freifahrts-Modus gewechselt", "Changed to free flight"}},
              {Extras::Presentation,
               "Presentation",
               "Icons/preview",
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
    m_panel = Below<AnimatedPanel>();
    m_buttons = Below<ButtonPanel>();
    std::vector<PanelButtonProperties> buttons;
    for (const auto& [extra, button, icon, shown, notice] : EXTRAS)
        buttons.push_back({button, Load<Sprite>(icon), Colour(), extra});
    m_buttons->Initialize(buttons);
    m_buttons->OnActiveButtonChanged.Add(
        this, [](const FieldValue& extra) { EnergyCheck::Existing()->Extra = extra.As<Extras>(); });
    for (const auto& [button, movement, turn] : FLIGHT)
        Find(button)->Below<RepeatedButtonClick>()->OnButtonPress.Add(
            this, [movement = movement, turn = turn] { Scene::Get<HouseCamera>()->Fly(movement, turn); });
}

void ExtrasPanel::Show(Extras chosen) {
    m_buttons->SetValue(chosen);
    for (const auto& [extra, button, icon, shown, notice] : EXTRAS) {
        Find(shown)->Active = extra == chosen;
        if (extra == chosen) Logger::LogUI(notice.Text(), StatusType::Info);
    }
}
