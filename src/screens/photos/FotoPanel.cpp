#include "screens/photos/FotoPanel.h"

#include "engine/ui/Button.h"

REGISTER_COMPONENT(FotoPanel)

void FotoPanel::OnCreate() {
    Find<Button>("PanelLayer/Content/AddButton/Button Layer")
        ->OnClick.Add(Below<FotoGrid>().Raw(), &FotoGrid::AddButtonClicked);
}

// Chooses the number of columns: up to six, each wide enough for a finger. A tile is never higher than the panel.
void FotoPanel::OnRectChange() {
    constexpr int MOST = 6;
    constexpr float NARROWEST = 100;
    const Ref<GridLayout> grid = Below<GridLayout>();
    const Ref<Rect> content = Find<Rect>("PanelLayer/Content");
    const vec2 room =
        vec2(content->Width() - float(MOST - 1) * grid->Spacing->x, content->Height()) - grid->Padding->Sum();
    const bool all = room.x >= MOST * NARROWEST;
    const int columns = all ? MOST : std::max(1, int(room.x / NARROWEST));
    const float width = room.x / float(columns) - (all ? 0.0f : 1.0f);
    grid->Columns = columns;
    grid->Cell = glm::max(vec2(width, std::min(width, room.y)), 1.0f);
}
