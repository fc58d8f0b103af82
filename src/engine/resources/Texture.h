#pragma once

#include <memory>

#include "engine/resources/Picture.h"

// A picture on the graphics card, shared by those who show it: a photo that is still on screen survives its record.
class Texture {
public:
    static constexpr std::string_view HOMES[] = {""};
    static constexpr std::string_view ENDINGS[] = {".png", ".jpg", ".svg"};
    // Vector pictures are drawn with so many pixels a unit: sharp also on dense screens.
    static constexpr int SVG_SCALE = 3;
    static std::shared_ptr<Texture> Read(const std::string& path);

    // With Keep::No the picture in memory goes as soon as the card has it.
    enum class Keep { Yes, No };
    explicit Texture(Picture picture, Keep keep = Keep::Yes);

    glm::ivec2 Size() const { return m_size; }
    // Empty once it is gone.
    const Picture& Pixels() const { return m_pixels; }

    // For draw/: what it has put on the card. It is released together with the texture.
    const std::shared_ptr<void>& OnCard() const { return m_onCard; }
    void SetOnCard(std::shared_ptr<void> onCard);

private:
    Picture m_pixels;
    glm::ivec2 m_size;
    Keep m_keep;
    std::shared_ptr<void> m_onCard;
};
