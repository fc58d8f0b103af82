#pragma once

// State of the whole app.
namespace MainManager {

// A house is being loaded: what is written meanwhile does not count as editing the project.
inline bool InitPhase = false;

}
