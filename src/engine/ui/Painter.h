#pragma once

#include <array>
#include <span>

#include "engine/base/Colour.h"
#include "engine/ui/Atlas.h"
#include "engine/ui/Batch.h"

// What a graphic has painted, kept until it changes or moves.
struct Painting {
    struct Piece {
        std::shared_ptr<class Texture> Texture;  // none: plain colour
        std::vector<UiVertex> Vertices;
        std::vector<std::uint32_t> Indices;
    };
    std::vector<Piece> Pieces;
    Area Box;  // pixels
    mat4 Place{0};
    vec2 Size{-1};
    float Opacity = 1;
    int Version = 0;
    bool IsOld = true;
};

// Takes what a graphic draws, in units from its pivot, and turns it into triangles on the screen. What stands upright
// keeps to whole pixels, so that edges are sharp.
class Painter {
public:
    Painter(Painting& painting, const mat4& place, float opacity);

    float Scale() const { return m_scale; }  // pixels a unit

    void Fill(Area box, Colour colour);
    // A part of a texture, in shares of it from 0 to 1.
    void Fill(Area box, Colour colour, const std::shared_ptr<Texture>& texture, Area part = {vec2(0), vec2(1)});
    // Any triangles: three indices each.
    void Fill(std::span<const vec2> points, std::span<const std::uint32_t> triangles, Colour colour);
    // The same with a part of a picture laid over the box; points are shares of both.
    void Fill(Area box, std::span<const vec2> points, std::span<const std::uint32_t> triangles, Colour colour,
              const Atlas::Entry& entry);
    // A picture that was drawn for this place, pixel by pixel.
    void Show(Area box, Colour colour, const Atlas::Entry& entry);

    // For letters, whose pictures stand at whole pixels unless the text is turned.
    vec2 ToPixels(vec2 point) const { return m_place * vec4(point, 0, 1); }
    bool IsUpright() const { return m_isUpright; }
    void ShowAt(vec2 lowPixel, Colour colour, const Atlas::Entry& entry);

private:
    void Quad(const std::array<vec2, 4>& corners, Colour colour, const std::shared_ptr<Texture>& texture, Area part);
    Painting::Piece& PieceFor(const std::shared_ptr<Texture>& texture);
    void Add(Painting::Piece& piece, vec2 pixel, vec2 uv, std::uint32_t colour);
    std::uint32_t Packed(Colour colour) const;

    Painting& m_painting;
    const mat4& m_place;
    float m_opacity;
    float m_scale;
    bool m_isUpright;
};
