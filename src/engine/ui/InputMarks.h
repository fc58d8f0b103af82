#pragma once

#include "engine/ui/Graphic.h"

// Draws cursor, selection and border of an input field that is being edited, over the field's image and below its text.
class InputMarks : public Graphic {
public:
    void Update();  // after each edit: shows the cursor and restarts its blinking
    void Blink();   // requests no redraw: Draw.cpp checks Ui::CaretIsSeen
    bool CaretIsSeen() const { return m_seen; }
    void OnFocus(bool focused) override { m_rests = !focused; }
    void Paint(Painter& painter) override;

private:
    double m_since = 0;  // Clock::Now() at the last Update()
    bool m_seen = false;
    bool m_rests = false;  // another window has the focus: the cursor does not blink
};
