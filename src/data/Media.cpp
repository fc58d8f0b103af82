#include "data/Media.h"

#include "core/Logger.h"

Media::Media() : Record("Media") {}

std::string Media::Content() const {
    std::string file;
    Logger::Try("Media", [&] {
        const DataTable rows = DbManager::SelectTable("Media", {{"ID", RowNumber()}}, "ID", "Content");
        if (!rows.empty()) file = FromDb<Blob>(rows[0][0].second).Bytes;
    });
    return file;
}

void Media::SetContent(const std::string& file) {
    DbManager::UpdateObject("Media", RowNumber(), {{"Content", ToDb(Blob{file})}});
}

void Media::SetImage(Picture small) {
    if (small.Empty()) small = Picture(400, 300, Colour());  // a blank tile, which the user can delete
    Size = small.OriginalSize();
    Image = std::make_shared<Texture>(std::move(small), Texture::Keep::No);
    OnImage.Raise();
}

BackgroundTask<Picture> Media::Decode(std::string file, int longest) {
    return BackgroundTask<Picture>([file = std::move(file), longest] {
        Picture picture;
        picture.Decode(file, longest);
        return picture;
    });
}

std::string Media::GetScaledImage(int width) const {
    Picture image;
    if (!image.Decode(Content())) return "";
    const int height = std::max(1, width * image.Height() / image.Width());
    return image.Shrunk({width, height}).EncodeJpeg(100);
}
