#include "screens/photos/FotoImage.h"

#include "engine/ui/Image.h"
#include "ui/VisibleCanvas.h"

REGISTER_COMPONENT(FotoImage)

void FotoImage::Describe(Kind& kind) { kind.Requires<RawImage>(); }

void FotoImage::Show(Ref<Media> foto) {
    m_foto = std::move(foto);
    m_foto->OnImage.Add(this, &FotoImage::ShowSmall);
    ShowSmall();
}

void FotoImage::SetInView(bool inView) {
    m_loading.Stop();
    if (inView)
        m_loading = Start(ShowLarge());
    else
        ShowSmall();
}

void FotoImage::Fit() {
    if (!m_foto) return;
    const vec2 size(m_foto->Size), room(VisibleCanvas::Size().x, Rect::Of(*Host().Parent())->Height());
    const vec2 share = size / room;
    Get<Rect>()->Size = size / std::max({share.x, share.y, 1.0f});
}

void FotoImage::ShowSmall() {
    if (!m_foto) return;
    Get<RawImage>()->Texture = m_foto->Image;
    Fit();
}

Routine FotoImage::ShowLarge() {
    BackgroundTask<Picture> picture = m_foto->Decode(2 * Media::PhotoWidth);
    co_await Until{[&] { return picture.Done(); }};
    Picture large = picture.Take();
    if (large.Empty() || !m_foto) co_return;
    m_foto->Size = large.OriginalSize();
    Get<RawImage>()->Texture = std::make_shared<Texture>(std::move(large), Texture::Keep::No);
    Fit();
}
