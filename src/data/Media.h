#pragma once

#include "data/Projekt.h"
#include "engine/base/Event.h"
#include "engine/device/Beside.h"
#include "engine/resources/Texture.h"

// A photo or screenshot of a project, with the section of the app to which it belongs.
class Media : public Record {
public:
    static constexpr int PhotoWidth = 1024;  // as the camera delivers them
    static constexpr int ScaledPhotoWidth = 256;

    Media();

    Parent<&Projekt::Fotos> Owner{*this, "Owner_UUID"};
    Column<ProgrammKontext> OwnerType{*this, "OwnerType"};
    Column<std::string> InfoDesc{*this, "InfoDesc"};
    Column<enum MimeType> MimeType{*this, "MimeType"};

    // The file, which is a JPEG. It is large, so it is no column: memory does not hold it, and an undo would not bring
    // it back.
    std::string Content() const;
    void SetContent(const std::string& file);

    // A small picture, while its project is open. It comes a little later; OnImage tells when.
    std::shared_ptr<Texture> Image;
    Event<> OnImage;
    void SetImage(Picture small);
    glm::ivec2 Size{0};  // of the whole photo, from then on

    // Neither side longer than that; empty for a file that cannot be read.
    Beside<Picture> Decode(int longest) const;
    // A JPEG of this width; empty if that cannot be.
    std::string GetScaledImage(int width = ScaledPhotoWidth) const;
};
