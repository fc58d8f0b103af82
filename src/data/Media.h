#pragma once

#include "data/Projekt.h"
#include "engine/resources/Texture.h"

// A photo or screenshot of a project, with the section of the app to which it belongs.
class Media : public Record {
public:
    static constexpr int PhotoWidth = 1024, PhotoHeight = 768;  // as the camera delivers them
    static constexpr int ScaledPhotoWidth = 256;

    Media() : Record("Media") {}

    Parent<&Projekt::Fotos> Owner{*this, "Owner_UUID"};
    Column<ProgrammKontext> OwnerType{*this, "OwnerType"};
    Column<std::string> InfoDesc{*this, "InfoDesc"};
    Column<enum MimeType> MimeType{*this, "MimeType"};
    Column<Blob> Content{*this, "Content"};  // the file

    std::shared_ptr<Texture> Image;  // while its project is open
    bool LoadImage();                // from Content; false when there is none

    // A JPEG of this width; empty without an image.
    std::string GetScaledImage(int width = ScaledPhotoWidth) const;
};
