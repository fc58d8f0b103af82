#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/base/Vector.h"

// Packs small pictures into a texture atlas. Pictures of similar height are placed side by side in rows, the shelves.
class Shelves {
public:
    explicit Shelves(glm::ivec2 size) : m_size(size) {}

    // Reserves an area and returns its lower left corner; none if there is no room left.
    std::optional<glm::ivec2> Place(glm::ivec2 size) {
        for (Shelf& shelf : m_shelves)
            if (size.y <= shelf.Height && size.y * 4 >= shelf.Height * 3 && shelf.End + size.x <= m_size.x) {
                shelf.End += size.x;
                return glm::ivec2(shelf.End - size.x, shelf.Y);
            }
        if (size.x > m_size.x || m_top + size.y > m_size.y) return std::nullopt;
        const int height = std::min((size.y + 3) / 4 * 4, m_size.y - m_top);
        m_shelves.push_back({m_top, height, size.x});
        m_top += height;
        return glm::ivec2(0, m_top - height);
    }

private:
    struct Shelf {
        int Y, Height, End;
    };

    glm::ivec2 m_size;
    std::vector<Shelf> m_shelves;
    int m_top = 0;
};
