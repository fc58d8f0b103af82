#include "screens/shared/Chooser.h"

#include "ui/VisibleCanvas.h"

Ref<PopUp> ShowChooser(Component& chooser, const I18n_String& title) {
    const Ref<Rect> rect = chooser.Get<Rect>();
    rect->Size = glm::min(*rect->Size, VisibleCanvas::Size() - vec2(10, PopUp::TitleAndButtonsHeight));
    return PopUpManager::ShowCustomPanel(rect, title);
}
