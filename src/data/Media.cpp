#include "data/Media.h"

bool Media::LoadImage() {
    Image = nullptr;
    if (Content->Bytes.empty()) return false;
    Picture picture(PhotoWidth, PhotoHeight, Colour());  // stays for a file that cannot be read, so that it can be seen
    picture.Decode(Content->Bytes, 2 * PhotoWidth);      // larger ones would only cost memory
    Image = std::make_shared<Texture>(std::move(picture), Texture::Keep::No);
    return true;
}

std::string Media::GetScaledImage(int width) const {
    Picture image;
    if (!Image || !image.Decode(Content->Bytes, 2 * PhotoWidth)) return "";
    const int height = std::max(1, width * image.Height() / image.Width());
    return image.Shrunk({width, height}).EncodeJpeg(100);
}
