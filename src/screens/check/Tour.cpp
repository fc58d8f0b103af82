#include "screens/check/Tour.h"

#include "core/Logger.h"
#include "core/MainManager.h"
#include "core/Messages.h"
#include "data/DataManager.h"
#include "data/DbManager.h"
#include "data/Projekt.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Lock.h"
#include "engine/device/Screen.h"
#include "engine/input/Gesture.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "screens/GUIController.h"
#include "screens/check/EnergyCheck.h"
#include "screens/start/StartViewController.h"
#include "ui/I18nText.h"
#include "ui/animation/Slide.h"
#include "ui/animation/TouchSimulation.h"
#include "ui/controls/HardwareButton.h"
#include "ui/popups/ForceRotationScreen.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(Tour)

void TourStep::Describe(ItemFields<TourStep>& fields) {
    fields.Property("target", &TourStep::Target);
    fields.Property("press", &TourStep::Press);
    fields.Property("wait", &TourStep::Wait);
    fields.Property("do", &TourStep::Do);
    fields.Property("story", &TourStep::Story);
    fields.Property("de", &TourStep::De);
    fields.Property("en", &TourStep::En);
}

namespace {

// Closes the pop-up that the tour has opened, and a message box that may lie over it.
void ClosePopUps() {
    while (const Ref<PopUp> popUp = PopUpManager::ActivePopUp()) popUp->ForceDelete();
}

}

// Guard for what the tour changes in the app: the destructor restores everything.
struct Tour::TourStateGuard {
    explicit TourStateGuard(Ref<ContainerController> screens) : Screens(std::move(screens)) {
        MainManager::TutorialActive = HardwareButton::BlockButtonClick = true;
        Screen::AllowOrientations(Screen::Orientations::LandscapeOnly);
        Screens.Navigation().CurrentViewController()->SetActive(true);  // removes the user's projects from the list
    }
    TourStateGuard(const TourStateGuard&) = delete;
    ~TourStateGuard() {
        ClosePopUps();
        Screens.Leave();
        Screen::AllowOrientations(Screen::Orientations::All);
        DataManager::Projekte = std::move(m_projects);
        DataManager::Current_Projekt = std::move(m_project);
        Clock::Scale = 1;
        MainManager::TutorialActive = HardwareButton::BlockButtonClick = false;
    }

    // Replaces the user's data by a database in memory that contains one new project.
    void MakeProject() {
        DataManager::Projekte.clear();
        m_database = std::make_unique<DbManager::InMemoryDatabase>();
        static_cast<StartViewController&>(*Screens.Navigation().CurrentViewController()).CreateTutorialProject();
    }

    GUIController::TemporaryScreens Screens;

private:
    std::unique_ptr<DbManager::InMemoryDatabase> m_database;
    std::vector<std::shared_ptr<Projekt>> m_projects = DataManager::Projekte;
    std::shared_ptr<Projekt> m_project = std::exchange(DataManager::Current_Projekt, nullptr);
    const Lock::Holder m_lockRaycast = MainManager::LockRaycast.Hold(),
                       m_lockRotation = MainManager::LockRotation.Hold();
};

namespace {

// Taps the first control on or below `target` that takes taps.
void Press(const Object& target) {
    for (const Ref<Selectable>& control : target.AllBelow<Selectable>(Shown::Only))
        if (control->KindOfThis().Overrides(Callback::Tap)) return control->OnTap({});
}

// Splits "heading|text".
std::pair<I18n_String, I18n_String> Halves(const TourStep& step) {
    const auto half = [](const std::string& text, bool second) {
        const std::size_t bar = text.find('|');
        return second ? text.substr(std::min(bar, text.size() - 1) + 1) : text.substr(0, bar);
    };
    return {{half(step.De, false), half(step.En, false)}, {half(step.De, true), half(step.En, true)}};
}

}

void Tour::Describe(Kind& kind) {
    kind.Items(&Tour::Steps);
    kind.Property("loop-mode", &Tour::LoopMode);
}

void Tour::Begin() { Scene::Create(*Load<Template>("Prefabs/GUI/Views/Tour")); }

void Tour::Cancel() { Destroy(Host()); }

void Tour::OnStart() {
    App::OnClose.Add(this, &Tour::Cancel);  // photos that are still to be stored wait for the end of the tour
    m_overlay = Find<Rect>("OverlayCanvas");
    for (const char* card : {"Start", "End"})
        m_overlay->Find<Button>(std::string(card) + "/Panel/StartButton/Button Layer")->OnClick.Add(this, &Tour::GoOn);
    for (const Ref<Object>& story : m_overlay->Find("Stories")->Children())
        story->Find<Button>("NextButton/Button Layer")->OnClick.Add(this, &Tour::GoOn);
    m_overlay->Find<Button>("OverlayButton")->OnClick.Add(this, &Tour::ShowButtons);
    m_overlay->Find<Button>("CancelButton")->OnClick.Add(this, &Tour::Cancel);
    m_overlay->Find<Button>("PausPlayButton")->OnClick.Add(this, &Tour::TogglePause);
    Start(Lead());
}

Routine Tour::Lead() {
    TourStateGuard guard(Find<ContainerController>("ProjectCanvas"));
    m_guard = &guard;
    co_await Card("Start");
    for (const TourStep& step : Steps) co_await Play(step);
    co_await Card("End");
    Cancel();
}

// --- Panels that wait for the user

void Tour::GoOn() {
    if (m_isPaused) TogglePause();
    m_next = true;
}

Routine Tour::Card(std::string name) {
    m_overlay->Find(name)->Active = true;
    m_next = false;
    co_await Until([this] { return m_next; });
    m_overlay->Find(name)->Active = false;
}

Routine Tour::Story(std::string name) {
    const Ref<Rect> panel = m_overlay->Find<Rect>("Stories/" + name);
    panel->Host().Active = true;
    panel->Find("NextButton")->Active = !LoopMode;
    const Ref<Slide> in = panel->Add<Slide>();
    in->Sideways(-1, 0);
    m_next = false;
    co_await Until([&] { return LoopMode ? !in : m_next; });
    if (LoopMode) co_await Seconds{4};
    const Ref<Slide> out = panel->Add<Slide>();
    out->Sideways(0, -1);
    co_await Until([&] { return !out; });
    panel->Host().Active = false;
}

// --- Playing a step

Routine Tour::Play(TourStep step) {
    if (!step.Story.empty()) {
        co_await Seconds{0.5};
        co_await Story(step.Story);
        co_return;
    }
    const auto act = [this, &step] {
        if (step.Do == "project")
            m_guard->MakeProject();
        else if (step.Do == "check")
            GUIController::Instance()->ShowHouse(DataManager::Projekte.front());
        else if (step.Do == "close")
            ClosePopUps();
        else if (step.Do == "geometry")
            EnergyCheck::Existing()->Enter(SceneMode::Geometrie);
        else if (step.Do == "highlights")
            EnergyCheck::Existing()->HighlightObjects();
        else if (m_target)
            Press(m_target->Host());
    };
    if (step.Target.empty()) {
        act();
        Explain(step);
    } else {
        co_await Until([this, &step] { return bool(Target(step.Target)); });
        m_target = Target(step.Target);
        if (const Ref<ScrollView> view = m_target->Above<ScrollView>()) view->Reveal(m_target->ScreenBox());
        Explain(step);
        const Ref<Rect> finger = m_overlay->Find<Rect>("Finger");
        if (step.Press >= 0) co_await TouchSimulation::Simulate(finger, vec2(0), step.Press, act);
    }
    co_await Seconds{step.Wait};
    m_target = nullptr;
    Frame();
    m_overlay->Find("Explanation")->Active = false;
    if (step.Do != "check") co_return;
    co_await Until(
        [] { return EnergyCheck::Existing() && EnergyCheck::Existing()->HasHouse() && !LoadingScreen::IsActive(); });
    Logger::LogUI(I18n_String("Hier steht ein Infotext!", "News appears here!").Text(), StatusType::Info);
}

// --- Framing and explaining controls

Ref<Rect> Tour::Target(const std::string& names) const {
    for (const Ref<Object>& root : Scene::Roots())
        for (std::size_t from = 0; from < names.size();) {
            const std::size_t end = std::min(names.find(", ", from), names.size());
            const Ref<Object> found = root->TryFind(names.substr(from, end - from));
            if (found && found->ActiveInScene()) return found->Get<Rect>();
            from = end + 2;
        }
    return nullptr;
}

void Tour::Explain(const TourStep& step) {
    const auto [head, text] = Halves(step);
    m_overlay->Find<I18nText>("Explanation/Head")->i18n_text = head;
    m_overlay->Find<I18nText>("Explanation/Body")->i18n_text = text;
    m_overlay->Find("Explanation")->Active = !head.de.empty();
    if (!m_target) {  // the text is about the whole screen
        constexpr float ABOVE_BUTTONS = 100;
        const Ref<Rect> text = m_overlay->Find<Rect>("Explanation");
        text->At = {0, ABOVE_BUTTONS + (text->Height() - m_overlay->Height()) / 2};
    }
    Frame();
}

void Tour::OnLateFrame() { Frame(); }

// Frames the target, darkens everything around it, and puts the explanation beside it, where there is more room. If the
// target disappears, frame and explanation do too.
void Tour::Frame() {
    const Ref<Rect> mark = m_overlay->Find<Rect>("Mark");
    const bool isThere = m_target && m_target->Host().ActiveInScene();
    const bool wasThere = mark->Host().Active;
    mark->Host().Active = isThere;
    if (wasThere && !isThere) m_overlay->Find("Explanation")->Active = false;
    if (!isThere) return;
    constexpr float EDGE = 4, GAP = 30, LEAST = 5;
    const Area box = m_target->ScreenBox();
    const vec2 low = m_overlay->ToUnits(box.Low) - EDGE, high = m_overlay->ToUnits(box.High()) + EDGE;
    const vec2 half = vec2(m_overlay->Width(), m_overlay->Height()) / 2.0f;
    mark->At = m_overlay->Find<Rect>("Finger")->At = (low + high) / 2.0f;
    mark->Size = high - low;

    const Ref<Rect> text = m_overlay->Find<Rect>("Explanation");
    const vec2 size = vec2(text->Width(), text->Height()) / 2.0f, middle = mark->At;
    vec2 at = middle;
    // In a bar at the top the explanation goes below the target, as other controls stand beside it.
    const bool isInBar =
        middle.y > half.y * 0.7f && std::abs(middle.x) < half.x / 2 && !m_target->Above<VerticalLayout>();
    if (high.x - low.x < half.x && !isInBar)
        at.x = middle.x < 0 ? high.x + GAP + size.x : low.x - GAP - size.x;
    else
        at.y = middle.y < 0 ? high.y + GAP + size.y : low.y - GAP - size.y;
    text->At = glm::round(glm::clamp(at, LEAST - half + size, half - size - LEAST));
}

// --- Pause and end

// The overlay keeps taps and the back key from the screens below. Both show the tour's buttons, and close a message
// box, as its button cannot be reached. While the request to turn the device covers the tour, the back key ends the
// tour.
void Tour::OnFrame() {
    Clock::Scale = m_isPaused && !Input::Paused ? 0 : 1;  // a slide must end first, as sliding blocks all input
    if (!Input::Back()) return;
    if (ForceRotationScreen::IsNeeded())
        Cancel();
    else
        ShowButtons();
}

void Tour::ShowButtons() {
    Messages::ToUser->CloseMessageBox();
    if (!m_hiding.Running()) m_hiding = Start(HideButtons());
}

Routine Tour::HideButtons() {
    m_overlay->Find("ButtonPanel")->Active = true;
    co_await Seconds{2};  // scene time, which stops during a pause
    m_overlay->Find("ButtonPanel")->Active = false;
}

void Tour::TogglePause() {
    m_isPaused = !m_isPaused;
    m_overlay->Find<Icon>("PausPlayButton/Icon")->Icon = Load<Svg>(m_isPaused ? "play" : "pause");
}
