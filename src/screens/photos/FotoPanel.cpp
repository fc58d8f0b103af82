#include "screens/photos/FotoPanel.h"

#include "engine/ui/Button.h"
#include "ui/controls/RectSizeWatcher.h"

REGISTER_COMPONENT(FotoPanel)

void FotoPanel::OnCreate() {
    const Ref<FotoGrid> fotos = Find<FotoGrid>("PanelLayer/Content/Fotos");
    fotos->Get<RectSizeWatcher>()->OnRectSizeChanged.Add(this, &FotoPanel::FotoPanelSizeChanged);
    Find<Button>("PanelLayer/Content/AddButton/Button Layer")->OnClick.Add(fotos.Raw(), &FotoGrid::AddButtonClicked);
}

// At most six in a row, and none narrower than a finger can hit well.
void FotoPanel::FotoPanelSizeChanged(const Ref<Rect>& fotos) {
    constexpr int MOST = 6;
    constexpr float NARROWEST = 100;
    const Ref<GridLayout> grid = fotos->Get<GridLayout>();
    const float room = fotos->Width() - grid->Padding->Sum().x - float(MOST - 1) * grid->Spacing->x;
    const bool all = room >= MOST * NARROWEST;
    const int columns = all ? MOST : std::max(1, int(room / NARROWEST));
    grid->Columns = columns;
    grid->Cell = vec2(std::max(1.0f, room / float(columns) - (all ? 0.0f : 1.0f)));
}
