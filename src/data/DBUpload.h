#pragma once

#include "engine/base/Event.h"

// Sends the whole database file to the cloud service, from where the desktop software takes the projects. The user is
// told how it goes, and the projects that were sent keep the time.
namespace DBUpload {

void InitializeUpload();  // does nothing while one is running
bool ActiveUpload();

inline Event<> OnSyncSuccessful, OnSyncAborted;

}
