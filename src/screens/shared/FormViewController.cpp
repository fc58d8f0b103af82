#include "screens/shared/FormViewController.h"

#include "engine/device/Screen.h"
#include "engine/ui/Layout.h"
#include "ui/controls/BoolSelectionField.h"
#include "ui/controls/RectSizeWatcher.h"
#include "ui/controls/SelectionField.h"

void FormViewController::Initialize(const I18n_String& title) {
    Title = title;
    VisibleItems = Items::BackButton | Items::Custom;
    CustomItems = {{ItemPosition::Center, "img", "Navbar_Brimova", {36, 36}, ""},
                   {ItemPosition::Center, "text", Title}};
    BackgroundColor = Palette<"page">;
    ScrollIndicatorUp = ScrollIndicatorDown = true;
    Find<RectSizeWatcher>("LayoutPanel")->OnRectSizeChanged.Add(this, &FormViewController::CalcViewHeight);
}

// Wide screens get wide margins, as very long lines are hard to read.
void FormViewController::ChangeLayout() {
    const float width = Get<Rect>()->Width();
    const float margin = Screen::Landscape() && width > 500 ? std::floor(width * 0.2f) : 20;
    Find<VerticalLayout>("LayoutPanel")->Padding = {margin, 20, margin, 20};
}

void FormViewController::CalcViewHeight() { ChangeSize({0, Find<Rect>("LayoutPanel")->Height()}); }

void FormViewController::Selects(const char* field, Setting<int>& setting, PropertyList entries) {
    const auto selection = Find<SelectionField>(field);
    selection->SetList(std::move(entries));
    selection->SetValue(*setting);
    selection->OnPropertyChanged.Add(
        this, [&setting](const std::shared_ptr<FieldProperty>& entry) { setting = entry->value.As<int>(); });
}

void FormViewController::Switches(const char* field, Setting<bool>& setting) {
    const auto selection = Find<BoolSelectionField>(field);
    selection->SetValue(setting);
    selection->OnPropertyChanged.Add(this, [&setting](bool on) { setting = on; });
}
