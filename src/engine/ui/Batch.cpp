#include "engine/ui/Batch.h"

#include "engine/base/Areas.h"
#include "engine/device/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"

namespace {

constexpr std::size_t MOST_VERTICES = 16384;  // per batch: a small change must not renew a whole canvas

// Whether a piece is worth a batch of its own that is drawn without texture and blending.
bool IsOpaqueFill(const Painting& painting, const Painting::Piece& piece) {
    constexpr float LARGE = 100000;  // pixels
    return !piece.Texture && painting.Box.Size.x * painting.Box.Size.y > LARGE &&
           std::ranges::all_of(piece.Vertices, [](const UiVertex& vertex) { return vertex.Colour >> 24 == 255; });
}

int NextVersion() {
    static int version = 0;
    return ++version;
}

}

// Builds the batches: repaints the visible graphics that have changed, and joins the pieces of all paintings. A batch
// with the same pieces as in the last frame is reused.
class BatchBuilder {
public:
    const std::vector<UiBatch>& Build() {
        m_repaintsAll = Atlas::ResetIfFull();
        m_screen = {vec2(0), vec2(Screen::Size())};
        m_next.clear();
        for (const Canvas* canvas : Canvas::Shown()) Show(*Rect::Of(canvas->Host()), m_screen, 1);
        m_batches.resize(m_next.size());
        m_parts.resize(m_next.size());
        for (std::size_t i = 0; i < m_next.size(); ++i) Renew(m_next[i], m_batches[i], m_parts[i]);
        return m_batches;
    }

private:
    struct Next {
        std::shared_ptr<class Texture> Texture;
        Area Clip;
        std::vector<const Painting::Piece*> Pieces;
        std::vector<std::pair<int, int>> Parts;  // Painting::Version and index of each piece
        std::size_t Vertices = 0;
        bool IsOpaqueFill = false;
    };

    void Show(Rect& rect, Area clip, float opacity) {
        const Rect::Companions& with = rect.FindCompanions();
        if (with.Group) opacity *= with.Group->Opacity;
        if (opacity <= 0 || (with.Canvas && !with.Canvas->Enabled)) return;
        if (with.Mask && with.Mask->Clip) clip = Common(clip, Rounded(rect.ScreenBox()));
        if (clip.Size.x <= 0 || clip.Size.y <= 0) return;
        for (Graphic* graphic : with.Graphics)
            if (!graphic->PaintsOverChildren()) Show(*graphic, rect, clip, opacity);
        for (const Object* child : rect.Host().ChildObjects())
            if (Rect* below = Rect::Of(*child); below && child->Active) Show(*below, clip, opacity);
        for (Graphic* graphic : with.Graphics)
            if (graphic->PaintsOverChildren()) Show(*graphic, rect, clip, opacity);
    }

    void Show(Graphic& graphic, Rect& rect, const Area& clip, float opacity) {
        Painting& painting = graphic.m_painting;
        const mat4& transform = rect.Host().ToWorld();
        const vec2 size(rect.Width(), rect.Height());
        if (m_repaintsAll || painting.IsOld || painting.Transform != transform || painting.Size != size ||
            painting.Opacity != opacity) {
            // A graphic far outside of the clip rectangle is not painted until it comes near.
            Area near = rect.ScreenBox();
            near = {near.Low - near.Size, near.Size * 3.0f + vec2(100)};
            painting.IsOld = true;
            if (IsEmpty(Common(near, clip))) return;
            Painter painter(painting, transform, opacity);
            graphic.Paint(painter);
            painting.Transform = transform;
            painting.Size = size;
            painting.Opacity = opacity;
            painting.Version = NextVersion();
            painting.IsOld = false;
        }
        if (painting.Pieces.empty()) return;
        if (IsEmpty(Common(painting.Box, clip))) return;
        for (std::size_t i = 0; i < painting.Pieces.size(); ++i) Append(painting, int(i), clip);
    }

    void Append(const Painting& painting, int index, const Area& clip) {
        const Painting::Piece& piece = painting.Pieces[index];
        const bool needsClip = !Contains(clip, painting.Box), isOpaqueFill = IsOpaqueFill(painting, piece);
        Next* batch = m_next.empty() ? nullptr : &m_next.back();
        const auto takes = [&](const Next& next) {
            const bool sameClip = needsClip ? next.Clip == clip : Contains(next.Clip, painting.Box);
            const bool samePage = next.Texture == piece.Texture || (!piece.Texture && next.Texture->IsPage()) ||
                                  (!next.Texture && piece.Texture->IsPage());
            return sameClip && samePage && next.IsOpaqueFill == isOpaqueFill && next.Vertices < MOST_VERTICES;
        };
        if (!batch || !takes(*batch)) {
            batch = &m_next.emplace_back();
            batch->Clip = needsClip ? clip : m_screen;
            batch->IsOpaqueFill = isOpaqueFill;
        }
        if (piece.Texture) batch->Texture = piece.Texture;
        batch->Pieces.push_back(&piece);
        batch->Parts.emplace_back(painting.Version, index);
        batch->Vertices += piece.Vertices.size();
    }

    static void Renew(Next& next, UiBatch& batch, std::vector<std::pair<int, int>>& parts) {
        batch.Texture = std::move(next.Texture);
        batch.Clip = next.Clip;
        batch.IsOpaqueFill = next.IsOpaqueFill;
        if (next.Parts == parts) return;
        parts = std::move(next.Parts);
        batch.Version = NextVersion();
        batch.Vertices.clear();
        batch.Indices.clear();
        for (const Painting::Piece* piece : next.Pieces) {
            const auto first = std::uint32_t(batch.Vertices.size());
            batch.Vertices.insert(batch.Vertices.end(), piece->Vertices.begin(), piece->Vertices.end());
            for (const std::uint32_t index : piece->Indices) batch.Indices.push_back(first + index);
        }
    }

    static Area Rounded(const Area& area) {
        const vec2 low = glm::round(area.Low);
        return {low, glm::round(area.High()) - low};
    }

    bool m_repaintsAll = false;
    Area m_screen;
    std::vector<Next> m_next;
    std::vector<UiBatch> m_batches;
    std::vector<std::vector<std::pair<int, int>>> m_parts;
};

const std::vector<UiBatch>& Ui::Batches() {
    static BatchBuilder& builder = *new BatchBuilder;  // never destroyed: at exit, the OpenGL context is gone already
    return builder.Build();
}
