#include "screens/room/InfoBar.h"

#include "engine/base/EnumTable.h"
#include "engine/resources/Load.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "ui/I18nText.h"

REGISTER_COMPONENT(InfoBar)

void InfoBar::OnCreate() {
    Find<Button>("CloseButton")->OnClick.Add(this, [this] { Get<DescriptionMove>()->ForceClose(); });
}

void InfoBar::ShowInfoText(const I18n_String& text, StatusType kind, float seconds) {
    static constexpr EnumTable<StatusType, std::pair<PaletteColour, const char*>> LOOKS(
        {{Palette<"off">, nullptr},
         {Palette<"info">, "ic_info_outline_white_48px"},
         {Palette<"warning">, "ic_report_problem_white_48px"},
         {Palette<"error">, "ic_highlight_off_white_48px"}});
    const auto& [colour, icon] = LOOKS[kind];
    // Widths of the buttons in the bar below, and of icon and button beside the text.
    constexpr float BUTTONS = 120, AROUND_TEXT = 100;
    const Ref<I18nText> line = Find<I18nText>("Text");
    line->i18n_text = text;
    const float room = Rect::Of(*Host().Parent())->Width() - BUTTONS - AROUND_TEXT;
    line->GetOrAdd<LayoutElement>()->Prefer = {std::min(line->PreferredWidth(), room), 50};
    Find<Image>("Icon")->Color = colour;
    Find("Icon/Disc")->Active = icon != nullptr;
    if (icon) Find<Icon>("Icon/Disc/Image")->Icon = Load<Svg>(icon);
    CloseAtOnce();
    Get<DescriptionMove>()->OpenAndCloseWithAnimation(seconds);
}
