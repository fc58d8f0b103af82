#pragma once

#include "core/GenericSingleton.h"

// Has everything stored that is computed late, before the app may be suspended or ended.
class GameLoop : public GenericSingleton<GameLoop> {
public:
    // Writes the walls of the open house as the desktop CAD reads them. Set by the editor.
    static inline std::function<void()> UpdateAll3dData;

    void OnPause(bool paused) override;
    void OnFocus(bool focused) override;
    void OnQuit() override;
};
