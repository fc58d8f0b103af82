#pragma once

#include "engine/scene/Kind.h"
#include "engine/ui/Rect.h"

// A step of the tour. It frames a control where it stands at that moment, and tells about it. With a `press` a finger
// presses the control after so many seconds, or does something else in its place.
//     <Item target="ButtonGeometrie" press="1.5" wait="1" de="Geometrie|Hier beschreiben Sie das Haus." en="..."/>
//     <Item story="Geometrie"/>
struct TourStep {
    std::string Target;  // names of objects; the first one that is shown
    float Press = -1;    // below 0 nobody does
    float Wait = 0;      // seconds until the next step
    std::string Do;      // what is done in place of pressing
    std::string Story;   // a panel that stays until the user goes on
    std::string De, En;  // head|text

    static void Describe(ItemFields<TourStep>& fields);
};

// The guided tour: it explains the screens at a demonstration project, on a database of its own. However it ends, all
// is as before.
class Tour : public Component {
public:
    static void Begin();

    std::vector<TourStep> Steps;

    void Cancel();

    void OnStart() override;
    void OnFrame() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    struct Stage;  // what the tour has changed in the app

    Routine Lead();
    Routine Card(std::string name);
    Routine Story(std::string name);
    Routine Play(TourStep step);
    Routine Touch(Ref<Rect> target, std::function<void()> press);
    Routine HideButtons();

    Ref<Rect> Target(const std::string& names) const;
    void Explain(const TourStep& step);
    void Frame();
    void GoOn();
    void ShowButtons();
    void TurnPause();

    Stage* m_stage = nullptr;  // owned by the routine
    Ref<Rect> m_overlay;       // what lies over the screens; they and their messages have parts of the same names
    Ref<Rect> m_target;        // that is framed
    Started m_hiding;
    bool m_next = false;
    bool m_isPaused = false;
};
