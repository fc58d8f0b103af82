#pragma once

#include "engine/scene/Kind.h"

// Starts the app: settings, state, database and the user's own data, in this order. It stands first in the scene, so
// that all others find them ready. What could not be stored gets another chance when the user comes back or ends it.
class Initializer : public Component {
public:
    void OnCreate() override;
    void OnFocus(bool) override;
    void OnQuit() override;

private:
    void TellWhatIsLost();
    Routine Warn();
    Started m_warning;
    bool m_accepts = false;  // that what could not be stored is lost
};
