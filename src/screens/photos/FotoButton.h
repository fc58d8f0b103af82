#pragma once

#include "data/Media.h"
#include "engine/base/Event.h"
#include "engine/scene/Component.h"

// The tile of a photo, which covers it. While photos are being selected, a tap marks it instead of opening it.
class FotoButton : public Component {
public:
    static Ref<FotoButton> Make(Ref<Object> parent, Ref<Media> foto);

    Event<Ref<Media>> OnFotoButtonClicked;
    Ref<Media> Foto() const { return m_foto; }

    void SetSelectionMode(bool selectionMode);  // takes the mark away too
    bool Selected() const;

    void OnCreate() override;
    void OnRectChange() override;
    static void Describe(Kind& kind);

private:
    void ShowImage();

    Ref<Media> m_foto;
};
