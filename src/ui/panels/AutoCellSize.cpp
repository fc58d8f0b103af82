#include "ui/panels/AutoCellSize.h"

#include <cmath>

REGISTER_COMPONENT(AutoCellSize)

void AutoCellSize::Describe(Kind& kind) {
    kind.Requires<GridLayout>();
    kind.Property("width-to-height", &AutoCellSize::WidthToHeight);
}

void AutoCellSize::RefreshCellSize() {
    const Ref<GridLayout> grid = Get<GridLayout>();
    const auto columns = float(*grid->Columns);
    if (columns <= 0) return;
    const float room = Get<Rect>()->Width() - grid->Padding->Sum().x - grid->Spacing->x * (columns - 1);
    const float width = std::trunc(room / columns);
    grid->Cell = {width, std::trunc(width / WidthToHeight)};
}
