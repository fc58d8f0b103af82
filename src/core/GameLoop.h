#pragma once

#include "core/GenericSingleton.h"

// Calls UpdateAll3dData whenever the app is paused, loses the focus or quits: afterwards the system may end it without
// notice.
class GameLoop : public GenericSingleton<GameLoop> {
public:
    // Stores the wall data of the open house for the desktop software. Set by the editor.
    static inline std::function<void()> UpdateAll3dData;

    void OnPause(bool paused) override;
    void OnFocus(bool focused) override;
    void OnQuit() override;
};
