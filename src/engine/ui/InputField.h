#pragma once

#include "engine/ui/Selectable.h"
#include "engine/ui/TextEdit.h"

// A text field. A tap starts editing, which ends when another object is selected. A double tap or a long press selects
// a word, a triple tap the line. Swiping over the field scrolls the view around it. The mouse places the cursor and
// selects text as usual.
class InputField : public Selectable {
public:
    Property<std::string> Text{*this, &InputField::TextChanged};
    Property<int> Lines{*this, &InputField::Show, 1};  // if more than 1, Enter inserts a line break
    Property<bool> Password{*this, &InputField::Show};
    Property<Colour> Focus{*this, &InputField::Show, Palette<"focus">};  // colour of cursor and border
    bool Frame = true;                 // whether editing shows a border; a large sheet needs none
    bool SelectAllOnFirstTap = false;  // the first tap selects all text, until the user has changed it
    Event<std::string> OnText;         // after each change of the text
    Event<std::string> OnEditEnd;      // editing has ended, or the window has lost the focus during editing

    void Edit();                             // selects the field and starts editing
    void EditAll();                          // like Edit(), and selects all text unless there are several Lines
    void GoOnFrom(const InputField& other);  // continues the edit of another field that has the same text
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
    // --- For Ui and Keys
    static bool TakeStroke(const Stroke& stroke);  // offers a key to the edited field; true if the field has handled it
    static void UpdateEachFrame();                 // once per frame: long presses, and the blinking cursor
    Area BoxToShow() const;  // in pixels: the whole field, or the line with the cursor if there are several Lines

protected:
    void StateChanged() override;

private:
    friend class InputMarks;
    // A finger that is down and may become a long press.
    struct Held {
        double Since;
        vec2 At;
        int Finger;
    };

    void TextChanged();
    void Show();
    void Begin();
    void GoOn();  // starts editing; keeps cursor and selection
    void EditAt(vec2 pixel);
    void SelectWordAt(vec2 pixel);
    void TakeTap(const Pointer& pointer);
    void CheckLongPress();
    bool Take(const Stroke& stroke);
    void Edited();
    void MoveLine(int lines, bool select);
    int LinesOfPage() const;
    void ScrollToCursor();
    std::vector<Ref<class ScrollView>> ScrollViews() const;  // all scroll views around the field, innermost first
    float VisibleHeight() const;                             // total height of the scroll views around the field
    Area TextArea() const;                                   // the part of the rect that is available to the text
    float Hidden() const;                                    // by how much a single line is longer than TextArea()
    int DisplayedOffset(int byte) const;  // offset in the displayed text, which has dots for a password
    int ByteAt(vec2 point) const;         // the nearest offset in Text
    bool IsBesideText(vec2 point) const;

    Ref<class Text> m_text;
    Ref<class InputMarks> m_marks;
    TextEdit m_edit;
    std::optional<float> m_column;  // x that the cursor keeps while moving up and down through lines of any length
    std::optional<Held> m_held;     // set until the finger moves, is released, or has become a long press
    bool m_selects = false;         // a word has been selected by this press: dragging extends the selection
    int m_presses = 0;              // number of presses since editing started
    float m_seen = 0;               // VisibleHeight() when the cursor was last scrolled into view
    bool m_ready = false;           // OnCreate has run
};
