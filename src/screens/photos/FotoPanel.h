#pragma once

#include "screens/photos/FotoGrid.h"

// Photos on the project screen: its template has tiles, a button for new ones and one that opens all of them.
class FotoPanel : public Component {
public:
    void OnCreate() override;
    void OnRectChange() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }
};
