#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/I18n.h"
#include "engine/base/Event.h"
#include "engine/device/DeviceCamera.h"

// Takes photos with the device's camera, for the photo screens.
namespace TAVUNCamera {

// One delivery: upright JPEG files, and others that cannot be read as pictures. None when nothing was taken or came
// within a minute.
using Pictures = std::optional<std::vector<PictureFile>>;

// A screen adds its handler before it opens the camera, and removes it when the pictures are there.
inline Event<Pictures> PictureTaken;
inline Event<> PicturesPicked;  // the user has finished
inline Event<> AccessDenied;    // the user does not allow it

// Lets the user choose picture files where there is neither a camera nor a dialog of the desktop. Set by the app.
inline std::function<void(std::function<void(std::vector<PictureFile>)> taken)> ChooseFiles;

// Of the dialog in which pictures are chosen, whoever shows it.
inline const I18n_String Title{"Fotos wählen", "Choose photos"};

// False without any of these: nothing will come then.
bool OpenCamera(bool savePicture, bool scalePicture);

}
