#pragma once

#include <string>
#include <vector>

#include "base/I18n.h"
#include "engine/base/Event.h"
#include "engine/device/DeviceCamera.h"

// Takes photos with the camera of the device, or lets the user choose picture files. For the photo screens.
namespace TAVUNCamera {

// The pictures of one call of OpenCamera; empty if the user has cancelled.
using Pictures = std::vector<PictureFile>;

// Raised with the pictures, possibly long after OpenCamera. Add the handler before that call.
inline Event<Pictures> PictureTaken;
inline Event<> PicturesPicked;  // the user has finished; PictureTaken follows
inline Event<> AccessDenied;    // the user has denied access to the camera

// The app's own dialog for picture files, for systems without a camera and a file dialog. Set by the app.
inline std::function<void(std::function<void(Pictures)> taken)> ChooseFiles;

// Title of the dialog for picture files, the one of the desktop or the app's own.
inline const I18n_String Title{"Fotos wählen", "Choose photos"};

// False if there is neither a camera nor a dialog; PictureTaken was then raised without pictures.
bool OpenCamera(bool savePicture, bool scalePicture);

}
