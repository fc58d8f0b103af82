#pragma once

#include <functional>

#include "engine/base/Event.h"
#include "engine/scene/Routine.h"

// Sends the whole database file to the cloud service, from where the desktop software takes the projects. The user is
// told how it goes, and the projects that were sent keep the time.
namespace DBUpload {

void InitializeUpload();  // does nothing while one is running
bool ActiveUpload();

// Brings up to date what is computed late, as the app may have ended before it did so. Set by the editor.
inline std::function<Routine()> UpdateFile;

inline Event<> OnSyncSuccessful, OnSyncAborted;

}
