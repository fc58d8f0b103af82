#include "engine/ui/Painter.h"

#include <algorithm>
#include <bit>
#include <cfloat>

Painter::Painter(Painting& painting, const mat4& transform, float opacity)
    : m_painting(painting), m_transform(transform), m_opacity(opacity), m_scale(glm::length(vec2(transform[0]))) {
    m_isUpright = transform[0].x > 0 && transform[1].y > 0 && std::abs(transform[0].y) < 1e-5f &&
                  std::abs(transform[1].x) < 1e-5f;
    m_painting.Pieces.clear();
    m_painting.Box = {vec2(FLT_MAX), vec2(-FLT_MAX)};
}

void Painter::Fill(Area box, Colour colour) { Fill(box, colour, nullptr, Atlas::White()); }

void Painter::Fill(Area box, Colour colour, const std::shared_ptr<Texture>& texture, Area part) {
    const vec2 low = box.Low, high = box.High();
    std::array<vec2, 4> corners{ToPixels(low), ToPixels({high.x, low.y}), ToPixels(high), ToPixels({low.x, high.y})};
    if (m_isUpright) {
        const vec2 from = glm::round(corners[0]);
        vec2 to = glm::round(corners[2]);
        for (int axis = 0; axis < 2; ++axis)  // a thin line is at least one pixel wide
            if (to[axis] == from[axis] && box.Size[axis] > 0) ++to[axis];
        corners = {from, vec2(to.x, from.y), to, vec2(from.x, to.y)};
    }
    Quad(corners, colour, texture, part);
}

void Painter::Show(Area box, Colour colour, const Atlas::Entry& entry) {
    if (!entry.Page) return;
    const vec2 difference = glm::abs(box.Size * m_scale - vec2(entry.Size));
    if (m_isUpright && difference.x < 1 && difference.y < 1)
        ShowAt(glm::round(ToPixels(box.Centre()) - vec2(entry.Size) * 0.5f), colour, entry);
    else
        Fill(box, colour, entry.Page, entry.Part);
}

void Painter::ShowAt(vec2 low, Colour colour, const Atlas::Entry& entry) {
    if (!entry.Page) return;
    // The glyphs of a text may alternate between several pages of the atlas. As they do not overlap, they need not be
    // drawn in order: one piece per page is enough.
    auto& pieces = m_painting.Pieces;
    if (const auto known = std::ranges::find(pieces, entry.Page, &Painting::Piece::Texture); known != pieces.end())
        std::swap(*known, pieces.back());
    const vec2 high = low + vec2(entry.Size);
    Quad({low, vec2(high.x, low.y), high, vec2(low.x, high.y)}, colour, entry.Page, entry.Part);
}

void Painter::Fill(std::span<const vec2> points, std::span<const std::uint32_t> triangles, Colour colour) {
    Fill({vec2(0), vec2(1)}, points, triangles, colour, {nullptr, Atlas::White()});
}

void Painter::Fill(Area box, std::span<const vec2> points, std::span<const std::uint32_t> triangles, Colour colour,
                   const Atlas::Entry& entry) {
    const std::uint32_t packed = Packed(colour);
    if (!(packed & 0xFF000000)) return;
    Painting::Piece& piece = PieceFor(entry.Page);
    const auto first = std::uint32_t(piece.Vertices.size());
    for (const vec2 point : points)
        Add(piece, ToPixels(box.Low + point * box.Size), entry.Part.Low + point * entry.Part.Size, packed);
    for (const std::uint32_t index : triangles) piece.Indices.push_back(first + index);
}

void Painter::Quad(const std::array<vec2, 4>& corners, Colour colour, const std::shared_ptr<Texture>& texture,
                   Area part) {
    const std::uint32_t packed = Packed(colour);
    if (!(packed & 0xFF000000)) return;
    Painting::Piece& piece = PieceFor(texture);
    const auto first = std::uint32_t(piece.Vertices.size());
    const vec2 low = part.Low, high = part.High();
    const vec2 uvs[] = {low, {high.x, low.y}, high, {low.x, high.y}};
    for (int i = 0; i < 4; ++i) Add(piece, corners[i], uvs[i], packed);
    for (const int index : {0, 1, 2, 0, 2, 3}) piece.Indices.push_back(first + index);
}

// Returns the piece that takes triangles with this texture: the last one or, to keep the drawing order, a new one.
// Plain colours go with any page of the atlas, as each page has a white spot.
Painting::Piece& Painter::PieceFor(const std::shared_ptr<Texture>& texture) {
    auto& pieces = m_painting.Pieces;
    if (!pieces.empty()) {
        auto& last = pieces.back().Texture;
        if (last == texture || (!texture && last->IsPage())) return pieces.back();
        if (!last && texture->IsPage()) {
            last = texture;
            return pieces.back();
        }
    }
    return pieces.emplace_back(Painting::Piece{texture, {}, {}});
}

void Painter::Add(Painting::Piece& piece, vec2 pixel, vec2 uv, std::uint32_t colour) {
    piece.Vertices.push_back({pixel, uv, colour});
    const vec2 high = glm::max(m_painting.Box.High(), pixel);
    Area& box = m_painting.Box;
    box.Low = glm::min(box.Low, pixel);
    box.Size = high - box.Low;
}

std::uint32_t Painter::Packed(Colour colour) const {
    static_assert(std::endian::native == std::endian::little);
    const auto byte = [](float share) { return std::uint32_t(std::lround(std::clamp(share, 0.0f, 1.0f) * 255)); };
    return byte(colour.R) | byte(colour.G) << 8 | byte(colour.B) << 16 | byte(colour.A * m_opacity) << 24;
}
