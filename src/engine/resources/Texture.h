#pragma once

#include <climits>
#include <memory>
#include <utility>

#include "engine/resources/Picture.h"

class Svg;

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
    // Drawn when it is first needed: most images show a vector picture in a size of their own.
    explicit Texture(std::shared_ptr<Svg> vector);

    glm::ivec2 Size() const { return m_size; }
    // Empty once it is gone.
    const Picture& Pixels() const;
    // Replaces a part; the card gets no more than that anew. For pages that collect letters and icons.
    void Put(const Picture& part, glm::ivec2 low);
    bool IsPage() const { return m_isPage; }

    // For draw/: what it has put on the card. It is released together with the texture.
    const std::shared_ptr<void>& OnCard() const { return m_onCard; }
    void SetOnCard(std::shared_ptr<void> onCard);
    // What has been replaced since the last call, as low and high corner; low is not below high if nothing has.
    std::pair<glm::ivec2, glm::ivec2> TakeReplaced();

private:
    mutable Picture m_pixels;
    mutable std::shared_ptr<Svg> m_vector;  // until it is drawn
    glm::ivec2 m_size;
    Keep m_keep = Keep::Yes;
    std::shared_ptr<void> m_onCard;
    bool m_isPage = false;
    glm::ivec2 m_replacedLow{INT_MAX}, m_replacedHigh{0};
};
