#include <optional>

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/popups/PopUpManager.h"
#include "ui/popups/Statusbar.h"

// Opens pop-ups and overlays, one for each button of tests/gallery/popups.xml.
class PopUpGallery : public Component {
public:
    static void Describe(Kind& kind) {
        kind.Requires<Rect>();
        kind.Method("Question", &PopUpGallery::Question);
        kind.Method("Warning", &PopUpGallery::Warning);
        kind.Method("Options", &PopUpGallery::Options);
        kind.Method("Panel", &PopUpGallery::Panel);
        kind.Method("Keypad", &PopUpGallery::Keypad);
        kind.Method("Loading", &PopUpGallery::Loading);
        kind.Method("Status", &PopUpGallery::Status);
    }

private:
    void Question() {
        PopUpManager::ShowMessageBox("Wollen Sie wirklich 2 Projekte löschen?", "2 Projekte löschen?",
                                     PopUpStyle::Delete, MessageType::Question);
    }
    void Warning() {
        PopUpManager::ShowMessageBox(
            "In diesem Raum befinden sich Heizkörper. Diese werden gelöscht! Wollen Sie fortsetzen?",
            "Heizkörper löschen", PopUpStyle::OK_Cancel, MessageType::Warning);
    }
    void Options() {
        PopUpManager::ShowMessageBox("Woher soll das Foto kommen?", "Foto", MessageType::Success,
                                     {"Kamera", "Galerie", "Keines"});
    }
    void Panel() { Show(PopUpPosition::Center, PopUpStyle::Cancel, ButtonPosition::Bottom, {400, 200}); }
    void Keypad() {
        Show(PopUpPosition::Bottom, PopUpStyle::OK_Cancel, ButtonPosition::Top, {Get<Rect>()->Width(), 140});
    }
    void Loading() {
        m_loading.emplace("Daten werden in die Cloud geladen", [this] { m_loading.reset(); });
    }
    void Status() {
        Statusbar::SetParent(Get<Rect>());
        Statusbar::Log("Das Projekt kann nicht gespeichert werden", StatusType::Warning);
    }

    void Show(PopUpPosition position, PopUpStyle style, ButtonPosition buttons, vec2 size) {
        const Ref<Rect> content = Scene::New("Panel")->Add<Rect>();
        content->Size = size;
        PopUpManager::ShowCustomPanel(content, {"Anzeigegröße", "Display size"}, style, position, buttons);
    }

    std::optional<LoadingScreen> m_loading;
};
REGISTER_COMPONENT(PopUpGallery)
