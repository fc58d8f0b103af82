#pragma once

#include "data/Projekt.h"
#include "engine/base/Event.h"
#include "engine/device/BackgroundTask.h"
#include "engine/resources/Texture.h"

// A photo or screenshot of a project, with the section of the app to which it belongs.
class Media : public Record {
public:
    static constexpr int PhotoWidth = 1024;  // longest side of new photos in pixels; larger ones are scaled down
    static constexpr int ScaledPhotoWidth = 256;

    Media();

    Parent<&Projekt::Fotos> Owner{*this, "Owner_UUID"};
    Column<ProgrammKontext> OwnerType{*this, "OwnerType"};
    Column<std::string> InfoDesc{*this, "InfoDesc"};
    Column<enum MimeType> MimeType{*this, "MimeType"};

    // The photo as a JPEG file. Too large to be kept in memory, it is not a Column but read and written by each call.
    // Undo does not restore it.
    std::string Content() const;
    void SetContent(const std::string& file);

    // The thumbnail, which exists only while the project is open. It is decoded in the background; OnImage is raised
    // when it is ready.
    std::shared_ptr<Texture> Image;
    Event<> OnImage;
    void SetImage(Picture small);
    glm::ivec2 Size{0};  // of the full photo in pixels; known when Image is ready

    // Decodes the photo in the background, with no side longer than `longest` pixels; 0 means no limit. Empty if it
    // cannot be read.
    BackgroundTask<Picture> Decode(int longest) const { return Decode(Content(), longest); }
    static BackgroundTask<Picture> Decode(std::string file, int longest = 0);
    // The photo as a JPEG file, at most this wide in pixels; empty if it cannot be read.
    std::string GetScaledImage(int width = ScaledPhotoWidth) const;
};
