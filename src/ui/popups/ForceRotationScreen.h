#pragma once

#include "engine/base/Lock.h"
#include "engine/ui/Rect.h"

// Covers everything while the screen is too narrow for what Screen::AllowTurning wants to see lying. It asks to turn a
// device that is held in hands, and elsewhere for a wider window. Nobody else shows or hides it.
class ForceRotationScreen : public Component {
public:
    static bool IsNeeded();
    static inline Event<> OnPassed;  // what it has covered is seen again

    void OnFrame() override;
    bool OnStroke(const Stroke&) override { return IsNeeded(); }  // nobody sees what else a key would change
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    double m_since = 0;
    Lock::Holder m_lock;
    Ref<Object> m_written;  // what the user was writing in
};
