#include "screens/photos/FotoButton.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"

REGISTER_COMPONENT(FotoButton)

void FotoButton::Describe(Kind& kind) { kind.Requires<Button>(); }

Ref<FotoButton> FotoButton::Make(Ref<Object> parent, Ref<Media> foto) {
    const auto object = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/FotoButton"), parent);
    const Ref<FotoButton> button = object->Get<FotoButton>();
    button->m_foto = std::move(foto);
    button->m_foto->OnImage.Add(button.Raw(), &FotoButton::ShowImage);
    button->ShowImage();
    return button;
}

void FotoButton::ShowImage() {
    Find<RawImage>("Foto")->Texture = m_foto->Image;
    OnRectChange();
}

void FotoButton::OnCreate() {
    Get<Button>()->OnClick.Add(this, [this] { OnFotoButtonClicked.Raise(m_foto); });
}

void FotoButton::SetSelectionMode(bool selectionMode) {
    const Ref<Toggle> selection = Find<Toggle>("Selection");
    selection->Host().Active = selectionMode;
    if (!selectionMode) selection->SetSilently(false);
}

bool FotoButton::Selected() const { return Find<Toggle>("Selection")->On; }

// Scales the photo to cover the whole tile. Its longer side is clipped at both ends.
void FotoButton::OnRectChange() {
    if (!m_foto || !m_foto->Image) return;
    const Ref<Rect> tile = Get<Rect>();
    const vec2 size(tile->Width(), tile->Height()), photo(m_foto->Image->Size());
    const vec2 share = size / photo;
    Find<Rect>("Foto")->Size = photo * std::max(share.x, share.y);
}
