#pragma once

#include "engine/resources/Svg.h"
#include "engine/resources/Texture.h"

// A texture, or a part of one, as images show it. It never changes.
class Sprite {
public:
    static constexpr std::string_view HOMES[] = {"Sprites/", "Icons/"};
    static constexpr std::string_view ENDINGS[] = {".png", ".jpg", ".svg"};
    static std::shared_ptr<Sprite> Read(const std::string& path);

    explicit Sprite(std::shared_ptr<Texture> texture);
    Sprite(std::shared_ptr<Texture> texture, Area part);

    std::shared_ptr<Texture> Whole;
    // What the texture was drawn from, if that is a vector icon: images without a border draw it anew at the pixel size
    // in which they show it, as sharp as icons are.
    std::shared_ptr<Svg> Vector;
    Area Part;                  // in pixels of the texture
    vec4 Border{0};             // left, top, right, bottom: pixels that keep their size when it is stretched
    float PixelsPerUnit = 100;  // n pixels of the border take n * PixelsPerUnit / 100 canvas units
};
