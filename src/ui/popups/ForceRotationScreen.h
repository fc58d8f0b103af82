#pragma once

#include "core/Lock.h"
#include "engine/ui/Rect.h"

// Covers everything while the screen is too narrow for what Screen::AllowTurning wants to see lying. It asks to turn a
// device that is held in hands, and elsewhere for a wider window. Nobody else shows or hides it.
class ForceRotationScreen : public Component {
public:
    static bool IsNeeded();

    void OnFrame() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    double m_since = 0;
    Lock::Holder m_lock;
};
