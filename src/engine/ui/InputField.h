#pragma once

#include "engine/ui/Selectable.h"
#include "engine/ui/TextEdit.h"

// Lets the user write a text. It is edited from the press on, until something else is selected.
class InputField : public Selectable {
public:
    Property<std::string> Text{*this, &InputField::TextChanged};
    Property<int> Lines{*this, &InputField::Show, 1};  // with more than one, Enter begins a new line
    Property<bool> Password{*this, &InputField::Show};
    Property<Colour> Focus{*this, &InputField::Show, Colour::Of(0x0A64A0)};  // cursor and border while it is edited
    bool Frame = true;             // while it is edited; a sheet of paper needs none
    Event<std::string> OnText;     // every change
    Event<std::string> OnEditEnd;  // the user's editing has ended, in whatever way

    void Edit();  // gives it the focus, and wakes it if it is disabled until then
    void EndEdit();
    bool Editing() const;

    void OnCreate() override;
    void OnDeactivate() override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnPress(const Pointer&) override;
    void OnDrag(const Pointer&) override;

    static void Describe(Kind& kind);
    static void HandleKeys();  // of this frame, for the field that is edited

protected:
    void StateChanged() override;

private:
    friend class InputMarks;

    void TextChanged();
    void Show();
    void Begin();
    void Take(const Stroke& stroke);
    void Edited();
    void EditNext(bool back);
    void MoveLine(int lines, bool select);
    void ScrollToCursor();
    int ShownAt(int byte) const;  // places in the shown text, which has dots for a password
    int ByteAt(vec2 point) const;

    Ref<class Text> m_text;
    Ref<class InputMarks> m_marks;
    TextEdit m_edit;
    std::optional<float> m_column;  // where the cursor goes when it is moved from line to line
    bool m_ready = false;
};
