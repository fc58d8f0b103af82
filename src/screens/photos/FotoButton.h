#pragma once

#include "data/Media.h"
#include "engine/base/Event.h"
#include "engine/scene/Component.h"

// A tile filled by a photo. In selection mode a tap selects the photo instead of opening it.
class FotoButton : public Component {
public:
    static Ref<FotoButton> Make(Ref<Object> parent, Ref<Media> foto);

    Event<Ref<Media>> OnFotoButtonClicked;
    Ref<Media> Foto() const { return m_foto; }

    void SetSelectionMode(bool selectionMode);  // the end of the mode also deselects the photo
    bool Selected() const;

    void OnCreate() override;
    void OnRectChange() override;
    static void Describe(Kind& kind);

private:
    void ShowImage();

    Ref<Media> m_foto;
};
