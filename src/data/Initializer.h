#pragma once

#include "engine/scene/Kind.h"

// Initialises settings, database and the data of the user. It must be the first component of the scene, as all others
// rely on these. Also retries to store postponed values when the app gains or loses the focus and when it quits.
class Initializer : public Component {
public:
    void OnCreate() override;
    void OnFocus(bool) override;
    void OnQuit() override;

private:
    void TellWhatIsLost();
    Routine Warn();
    RoutineHandle m_warning;
    bool m_acceptsLoss = false;  // the user has been warned, and may close the app without saving
};
