#pragma once

#include "engine/ui/Graphic.h"

// Cursor, selection and border of an input field while it is edited. They lie between its image and its text.
class InputMarks : public Graphic {
public:
    void Update();  // the cursor has moved: it is seen at once
    void Blink();   // what appears and goes is no change of the scene: see Ui::CaretIsSeen
    bool CaretIsSeen() const { return m_seen; }
    void OnFocus(bool focused) override { m_rests = !focused; }
    void Paint(Painter& painter) override;

private:
    double m_since = 0;
    bool m_seen = false;
    bool m_rests = false;  // another window has the focus
};
