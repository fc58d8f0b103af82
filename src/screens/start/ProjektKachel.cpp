#include "screens/start/ProjektKachel.h"

#include "engine/ui/Image.h"

REGISTER_COMPONENT(ProjektKachel)

namespace {

constexpr float WIDTH_FOR_WHOLE_DATES = 370, WIDTH_FOR_TIMES = 290, WIDTH_FOR_UPLOAD = 240;

}

const ProjektEntry::Texts& ProjektKachel::TemplateTexts() const {
    static constexpr Texts WIDE{"TextName", "TextErstellt", "TextEdit", "TextCloud", "%d.%m.%Y %H:%M"},
        NARROW{"TextName", "TextErstellt", "TextEdit", "TextCloud", "%d.%m.%y %H:%M", "%d.%m.%y"},
        NARROWER{"TextName", "TextErstellt", "TextEdit", "TextCloud", "%d.%m.%y"},
        NARROWEST{"TextName", "TextErstellt", "TextEdit", "TextCloud", "%d.%m.%y", ""};
    const float width = Get<Rect>()->Width();
    return width < WIDTH_FOR_UPLOAD        ? NARROWEST
           : width < WIDTH_FOR_TIMES       ? NARROWER
           : width < WIDTH_FOR_WHOLE_DATES ? NARROW
                                           : WIDE;
}

void ProjektKachel::OnCreate() {
    ProjektEntry::OnCreate();
    m_selection = Find<Toggle>("Selection");
}

void ProjektKachel::OnRectChange() {
    if (Project()) ShowDates();
}

void ProjektKachel::LongPressed() {
    ProjektEntry::LongPressed();
    m_selection->On = true;
}

void ProjektKachel::SetSelectionMode(bool selecting) {
    ProjektEntry::SetSelectionMode(selecting);
    m_selection->Host().Active = selecting;
    if (!selecting) m_selection->On = false;
}

void ProjektKachel::SetInView(bool inView) {
    if (m_inView == inView) return;
    m_inView = inView;
    m_loading.Stop();
    if (inView) {
        m_loading = Start(LoadPreview());
    } else {
        Project()->Bild = nullptr;
        ShowPreview();
    }
}

Routine ProjektKachel::LoadPreview() {
    co_await Project()->LoadProjectIcon();
    ShowPreview();
}

void ProjektKachel::ShowPreview() {
    const Ref<Image> image = Find<Image>("Image");
    image->Sprite = Project()->Bild;
    image->Host().Active = bool(Project()->Bild);
}
