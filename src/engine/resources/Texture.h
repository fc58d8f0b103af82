#pragma once

#include <climits>
#include <memory>
#include <utility>

#include "engine/resources/Picture.h"

class Svg;

// A picture that is drawn by the graphics card. Everything that displays it shares its ownership, so a photo on the
// screen remains valid after its record has been deleted.
class Texture {
public:
    static constexpr std::string_view FOLDERS[] = {""};
    static constexpr std::string_view EXTENSIONS[] = {".png", ".jpg", ".svg"};
    // Pixels per unit of a vector picture, so that it is sharp on high-density screens too.
    static constexpr int SVG_SCALE = 3;
    static std::shared_ptr<Texture> Read(const std::string& path);

    // Keep::No frees the pixels in main memory as soon as they have been sent to the graphics card.
    enum class Keep { Yes, No };
    explicit Texture(Picture picture, Keep keep = Keep::Yes);
    // Rasterises the vector picture only when Pixels() is called, as most images rasterise it at a size of their own.
    explicit Texture(std::shared_ptr<Svg> vector);

    glm::ivec2 Size() const { return m_size; }
    // The pixels in main memory; empty once Keep::No has freed them.
    const Picture& Pixels() const;
    // Replaces a part of the pixels; only this part is sent to the graphics card again. The texture then counts as a
    // page: an atlas that collects letters and icons.
    void Put(const Picture& part, glm::ivec2 low);
    bool IsPage() const { return m_isPage; }

    // For use by draw/ alone: the texture object on the graphics card, which is released together with the texture.
    const std::shared_ptr<void>& GpuCopy() const { return m_gpuCopy; }
    void SetGpuCopy(std::shared_ptr<void> gpuCopy);
    // The lower left and upper right corner of the area replaced by Put() since the last call. If nothing was replaced,
    // the first corner lies above the second.
    std::pair<glm::ivec2, glm::ivec2> TakeReplaced();

private:
    mutable Picture m_pixels;
    mutable std::shared_ptr<Svg> m_vector;  // set until it is rasterised
    glm::ivec2 m_size;
    Keep m_keep = Keep::Yes;
    std::shared_ptr<void> m_gpuCopy;
    bool m_isPage = false;
    glm::ivec2 m_replacedLow{INT_MAX}, m_replacedHigh{0};
};
