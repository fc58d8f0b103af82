#pragma once

#include "engine/resources/Svg.h"
#include "engine/resources/Texture.h"

// A texture, or a part of a texture, as displayed by an Image. Immutable once it is in use.
class Sprite {
public:
    static constexpr std::string_view FOLDERS[] = {"Sprites/", "Icons/"};
    static constexpr std::string_view EXTENSIONS[] = {".png", ".jpg", ".svg"};
    static std::shared_ptr<Sprite> Read(const std::string& path);

    explicit Sprite(std::shared_ptr<Texture> texture);
    Sprite(std::shared_ptr<Texture> texture, Area part);

    std::shared_ptr<Texture> Whole;
    // The vector icon from which the texture was rasterised, if any. Images without a border rasterise the icon again
    // at their own size, so that it is always sharp.
    std::shared_ptr<Svg> Vector;
    Area Part;                      // in pixels of the texture
    vec4 Border{0};                 // left, top, right, bottom: pixels that are not stretched with the image
    float UnitsPer100Pixels = 100;  // canvas units that the border takes
};
