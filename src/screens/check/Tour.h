#pragma once

#include "engine/scene/Kind.h"
#include "engine/ui/Rect.h"

// A step of the tour: frames a control and explains it. With `press` a tap on the control is shown after that many
// seconds, and `do` names an action in place of the tap.
//     <Item target="ButtonGeometrie" press="1.5" wait="1" de="Geometrie|Hier beschreiben Sie das Haus." en="..."/>
//     <Item story="Geometrie"/>
struct TourStep {
    std::string Target;  // names of scene objects, separated by ", "; the first visible one is framed
    float Press = -1;    // seconds until the tap; below 0: none
    float Wait = 0;      // pause before the next step, in seconds
    std::string Do;      // action in place of the tap, see Tour::Play
    std::string Story;   // name of a panel that stays until the user taps its next button
    std::string De, En;  // heading|text

    static void Describe(ItemFields<TourStep>& fields);
};

// The guided tour: explains the screens with a demonstration project in a temporary database. However the tour ends,
// the app is as before.
class Tour : public Component {
public:
    static void Begin();

    std::vector<TourStep> Steps;
    bool LoopMode = false;  // the panels between the steps go on by themselves after 4 seconds, without a button

    void Cancel();

    void OnStart() override;
    void OnFrame() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    struct TourStateGuard;

    Routine Lead();
    Routine Card(std::string name);
    Routine Story(std::string name);
    Routine Play(TourStep step);
    Routine HideButtons();

    Ref<Rect> Target(const std::string& names) const;
    void Explain(const TourStep& step);
    void Frame();
    void GoOn();
    void ShowButtons();
    void TogglePause();

    TourStateGuard* m_guard = nullptr;  // owned by the routine Lead
    // The canvas over the screens. The tour's parts are looked up in it, as the screens have parts with equal names.
    Ref<Rect> m_overlay;
    Ref<Rect> m_target;  // the framed control
    RoutineHandle m_hiding;
    bool m_next = false;
    bool m_isPaused = false;
};
