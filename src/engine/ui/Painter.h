#pragma once

#include <array>
#include <span>

#include "engine/base/Colour.h"
#include "engine/ui/Atlas.h"
#include "engine/ui/Batch.h"

// The triangles of a graphic. Cached until the graphic changes or moves.
struct Painting {
    struct Piece {
        std::shared_ptr<class Texture> Texture;  // null for a plain colour
        std::vector<UiVertex> Vertices;
        std::vector<std::uint32_t> Indices;
    };
    std::vector<Piece> Pieces;
    Area Box;  // bounding box of all pieces, in pixels
    // Transformation, size and opacity with which the graphic was painted.
    mat4 Transform{0};
    vec2 Size{-1};
    float Opacity = 1;
    int Version = 0;  // different after each painting
    bool IsOld = true;
};

// Converts the shapes that a graphic draws, in canvas units from its pivot, to triangles in pixels. Boxes that are not
// rotated are aligned to whole pixels, so that their edges are sharp.
class Painter {
public:
    Painter(Painting& painting, const mat4& transform, float opacity);

    float Scale() const { return m_scale; }  // pixels per canvas unit

    void Fill(Area box, Colour colour);
    // Fills a box with a part of a texture, in texture coordinates from 0 to 1.
    void Fill(Area box, Colour colour, const std::shared_ptr<Texture>& texture, Area part = {vec2(0), vec2(1)});
    // Fills triangles, given by three indices of `points` each.
    void Fill(std::span<const vec2> points, std::span<const std::uint32_t> triangles, Colour colour);
    // Fills triangles with a picture that is stretched over the box. Points are from 0 to 1 in the box and in the
    // picture.
    void Fill(Area box, std::span<const vec2> points, std::span<const std::uint32_t> triangles, Colour colour,
              const Atlas::Entry& entry);
    // Shows a picture in a box. If it has the size of the box, it is copied pixel by pixel.
    void Show(Area box, Colour colour, const Atlas::Entry& entry);

    // --- For glyphs, which are aligned to whole pixels unless the text is rotated
    vec2 ToPixels(vec2 point) const { return m_transform * vec4(point, 0, 1); }
    bool IsUpright() const { return m_isUpright; }
    void ShowAt(vec2 lowPixel, Colour colour, const Atlas::Entry& entry);

private:
    void Quad(const std::array<vec2, 4>& corners, Colour colour, const std::shared_ptr<Texture>& texture, Area part);
    Painting::Piece& PieceFor(const std::shared_ptr<Texture>& texture);
    void Add(Painting::Piece& piece, vec2 pixel, vec2 uv, std::uint32_t colour);
    std::uint32_t Packed(Colour colour) const;

    Painting& m_painting;
    const mat4& m_transform;
    float m_opacity;
    float m_scale;
    bool m_isUpright;
};
