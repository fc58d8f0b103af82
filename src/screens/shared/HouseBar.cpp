#include "screens/shared/HouseBar.h"

#include "base/ShownName.h"
#include "data/Projekt.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Text.h"

REGISTER_COMPONENT(HouseBar)

void HouseBar::Show(const Projekt& project) {
    Find<Text>("Projectname")->Text = ShownName(project.Bezeichnung).Text();
    OnRectChange();
}

void HouseBar::OnRectChange() {
    constexpr float BUTTONS_AND_SIGN = 190;
    const Ref<Text> name = Find<Text>("Projectname");
    const float room = Get<Rect>()->Width() - BUTTONS_AND_SIGN;
    name->GetOrAdd<LayoutElement>()->Prefer = {std::min(name->PreferredWidth(), room), -1};
}
