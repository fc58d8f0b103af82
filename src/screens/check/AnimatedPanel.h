#pragma once

#include "screens/check/Page.h"

// A panel at the right edge of the energy check. It slides out of the window, except for its button, and back. Title
// and status are those of its Page, but `done-when` and `glow` have no effect: code calls SetDone(). Without `done`,
// the strip beside its button is free for other colours. A PageMedia among the content belongs to the page, too, and
// moves into the title.
//     <AnimatedPanel icon="satteldach" de="Dach" en="Roof" anchor="top-right" size="370 200">
//       <CustomInput anchor="fill-top" .../> ...
// Several panels form a column in a VerticalLayout: only one is open, and those below it move down.
class AnimatedPanel : public Component {
public:
    Event<bool> OnPanelActivated;  // the panel begins to open, or (false) to close

    void ShowPanel(bool animated = true);  // closes the other panels of the column
    void HidePanel(bool animated = true) { SetOpened(false, animated); }
    bool Opened() const { return m_opened; }  // changes when the panel begins to slide
    void SetPanelHeight(float height);        // of the open panel; moves those below it
    void SetMinimal(bool minimal);            // true: slides out of the window with its button, until it is shown

    void OnCreate() override;
    void OnStart() override;
    static void Describe(Kind& kind) { kind.Requires<Page>(); }

private:
    void SetOpened(bool opened, bool animated);
    float Target() const;  // shift to the right at which the panel comes to rest
    void MoveToTarget(bool animated);
    void SetShift(float shift);
    void ShowStatus();

    Ref<Rect> m_box, m_button;
    Ref<Object> m_items;  // all but the button
    vec2 m_size{0};       // of the open panel
    float m_shift = 0;
    bool m_opened = false, m_minimal = false;
};
