#include "screens/photos/FotoViewController.h"

#include "data/Media.h"
#include "engine/scene/Scene.h"
#include "screens/photos/FotoCollectionViewController.h"
#include "screens/shared/Kontext.h"
#include "ui/VisibleCanvas.h"

namespace {

constexpr float SPACE_BETWEEN_IMAGES = 20;

}

void FotoViewController::Initialize(Ref<Media> image, ProgrammKontext kontext) {
    VisibleItems = Items::BackButton | Items::RightButton;
    RightImage = "trash";
    ViewIsFixed = ViewIsFullscreen = true;
    ViewHasNavigationBar = NavigationBarHasShadow = false;
    NavigationBarColor = {0, 0, 0, 0};
    const auto covered = ParentNavigationController->CurrentViewController();
    if (covered && !covered->Get<FotoCollectionViewController>()) LeftCaption = {"Fotos", "Photos"};

    m_image = std::move(image);
    for (Media& foto : m_image->Owner->Fotos)
        if (kontext == ProgrammKontext::Projekt || foto.OwnerType == kontext) m_KontextFotos.push_back(&foto);
    m_fotoScroller = Find<FotoScroller>("Mask");
    m_fotoScroller->SelectedIndexChanged.Add(this, &FotoViewController::SelectedImageChanged);
}

// Centres each photo on a page of its own, which is as wide as the canvas.
void FotoViewController::ChangeLayout() {
    const Ref<Rect> panel = Find<Rect>("Mask/ImagePanel");
    const int count = int(m_KontextFotos.size());
    if (count == 0) return;
    const float width = VisibleCanvas::Size().x, page = width + SPACE_BETWEEN_IMAGES;
    m_fotoScroller->Initialize(count, SPACE_BETWEEN_IMAGES);
    panel->Size = {page * float(count) - SPACE_BETWEEN_IMAGES, 0};
    for (int i = 0; i < count; ++i) {
        if (int(m_images.size()) == i) {
            const Ref<Object> object = Scene::New("Foto" + std::to_string(i + 1));
            object->SetParent(panel->Host(), Keep::Local);
            m_images.push_back(object->Add<FotoImage>());
            m_images[i]->Get<Rect>()->SetAnchor("left");
            m_images[i]->Get<Rect>()->Pivot = vec2(0.5f);
            m_images[i]->Show(m_KontextFotos[i]);
        }
        m_images[i]->Get<Rect>()->At = {width / 2 + page * float(i), 0};
        m_images[i]->Fit();
    }
    const auto shown = std::ranges::find(m_KontextFotos, m_image);
    m_fotoScroller->SelectIndex(shown == m_KontextFotos.end() ? 0 : int(shown - m_KontextFotos.begin()));
}

void FotoViewController::SelectedImageChanged(int index) {
    if (m_images[index] != m_seen) {
        if (m_seen) m_seen->SetInView(false);
        m_seen = m_images[index];
        m_seen->SetInView(true);
    }
    m_image = m_KontextFotos[index];
    const std::string& section = Kontext::TextOf(m_image->OwnerType).Text();
    Find("Kontext")->Active = !section.empty();
    Find<Text>("Kontext/Text")->Text = section;
}

void FotoViewController::OnRightNavButtonClicked() {
    if (m_KontextFotos.empty()) return;
    Fotos.Ask(*this, {""}, [this] {
        OnDeleteClicked.Raise(m_image);
        ParentNavigationController->PopViewController(true);
    });
}
