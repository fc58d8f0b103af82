#pragma once

#include "engine/ui/Selectable.h"
#include "engine/ui/TextEdit.h"

// Lets the user write a text, until something else is selected. Fingers that swipe over it scroll; a tap begins to
// write, a long press or a double tap selects a word, a third tap the line. The mouse places the cursor and selects as
// everywhere.
class InputField : public Selectable {
public:
    Property<std::string> Text{*this, &InputField::TextChanged};
    Property<int> Lines{*this, &InputField::Show, 1};  // with more than one, Enter begins a new line
    Property<bool> Password{*this, &InputField::Show};
    Property<Colour> Focus{*this, &InputField::Show, Palette<"focus">};  // cursor and border while it is edited
    bool Frame = true;             // while it is edited; a sheet of paper needs none
    bool WholeAtFirst = false;     // until it is written over, the tap that begins to write selects all of it
    Event<std::string> OnText;     // every change
    Event<std::string> OnEditEnd;  // the user's editing has ended, in whatever way, or goes on after another window

    void Edit();     // gives it the focus
    void EditAll();  // with its text selected, so that the first letter replaces it; not one of several lines
    void GoOnFrom(const InputField& other);  // where the user was writing in the same text, in another arrangement
    void EndEdit();
    bool Editing() const;

    void OnCreate() override;
    void OnDeactivate() override;
    void OnFocus(bool focused) override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer&) override;
    void OnTap(const Pointer&) override;
    bool TakesDrag(const Pointer&) const override;
    void OnDrag(const Pointer&) override;
    void OnDragEnd(const Pointer&) override;

    static void Describe(Kind& kind);
    // --- For the keys of a frame
    static bool TakeStroke(const Stroke& stroke);  // by the field that is edited, if it has a use for it
    static void Follow();                          // what takes time: long presses and the cursor

protected:
    void StateChanged() override;

private:
    friend class InputMarks;
    struct Held {
        double Since;
        vec2 At;
        int Finger;
    };

    void TextChanged();
    void Show();
    void Begin();
    void GoOn();  // where the cursor stands, with what is selected
    void EditAt(vec2 pixel);
    void SelectWordAt(vec2 pixel);
    void TakeTap(const Pointer& pointer);
    void FollowFinger();
    bool Take(const Stroke& stroke);
    void Edited();
    void MoveLine(int lines, bool select);
    int LinesOfPage() const;
    void ScrollToCursor();
    std::vector<Ref<class ScrollView>> Lists() const;  // in which it stands, from the inside out
    float Seen() const;                                // height that these show
    Area Room() const;                                 // for the text
    float Hidden() const;                              // how much of a single line does not fit
    int ShownAt(int byte) const;                       // places in the shown text, which has dots for a password
    int ByteAt(vec2 point) const;
    bool IsBesideText(vec2 point) const;

    Ref<class Text> m_text;
    Ref<class InputMarks> m_marks;
    TextEdit m_edit;
    std::optional<float> m_column;  // where the cursor goes when it is moved from line to line
    std::optional<Held> m_held;     // by a finger that may become a long press
    bool m_selects = false;         // a long press has: the finger goes on selecting
    int m_presses = 0;              // since writing began
    float m_seen = 0;               // when it was last scrolled to the cursor
    bool m_ready = false;
};
