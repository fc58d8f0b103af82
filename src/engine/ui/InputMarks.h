#pragma once

#include "engine/ui/Graphic.h"

// Cursor, selection and border of an input field while it is edited. They lie between its image and its text.
class InputMarks : public Graphic {
public:
    void Update();  // the cursor has moved: it is seen at once
    void Blink();   // paints only when the cursor appears or goes
    void Paint(Painter& painter) override;

private:
    bool CursorIsSeen() const;

    double m_since = 0;
    bool m_seen = false;
};
