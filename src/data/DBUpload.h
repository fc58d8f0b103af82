#pragma once

#include <functional>

#include "engine/base/Event.h"
#include "engine/scene/Routine.h"

// Uploads the whole database file to the cloud service, from which the desktop software imports the projects. Tells the
// user the result, and stores the time of the upload in the projects.
namespace DBUpload {

void InitializeUpload();  // does nothing while an upload is running
bool ActiveUpload();

// Updates the wall data of all houses for the desktop software before an upload: the app may have ended before it had
// stored them. Set by the editor.
inline std::function<Routine()> UpdateFile;

inline Event<> OnSyncSuccessful, OnSyncAborted;

}
