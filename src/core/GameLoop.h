#pragma once

#include "core/GenericSingleton.h"

// Calls UpdateAll3dData whenever the app is paused, loses the focus or quits: afterwards the system may end it without
// notice.
class GameLoop : public GenericSingleton<GameLoop> {
public:
    // Stores the walls of the open house in the format that the desktop CAD reads. Set by the editor.
    static inline std::function<void()> UpdateAll3dData;

    void OnPause(bool paused) override;
    void OnFocus(bool focused) override;
    void OnQuit() override;
};
