#pragma once

#include <string>
#include <vector>

#include "base/I18n.h"
#include "engine/base/Event.h"
#include "engine/device/DeviceCamera.h"

// Takes photos with the device's camera, for the photo screens.
namespace TAVUNCamera {

// One delivery; none when nothing was taken.
using Pictures = std::vector<PictureFile>;

// A screen adds its handler before it opens the camera. Pictures may come long after that.
inline Event<Pictures> PictureTaken;
inline Event<> PicturesPicked;  // the user has finished
inline Event<> AccessDenied;    // the user does not allow it

// Lets the user choose picture files where there is neither a camera nor a dialog of the desktop. Set by the app.
inline std::function<void(std::function<void(Pictures)> taken)> ChooseFiles;

// Of the dialog in which pictures are chosen, whoever shows it.
inline const I18n_String Title{"Fotos wählen", "Choose photos"};

// False without any of these: nothing will come then.
bool OpenCamera(bool savePicture, bool scalePicture);

}
