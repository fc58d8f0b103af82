#include "ui/screens/NavigationButton.h"

#include "core/MainManager.h"
#include "engine/base/EnumTable.h"
#include "engine/resources/Load.h"
#include "engine/ui/Image.h"
#include "ui/I18nText.h"

REGISTER_COMPONENT(NavigationButton)

void NavigationButton::Describe(Kind& kind) {
    kind.Requires<Button>();
    kind.Property("position", &NavigationButton::Position);
    kind.Property("inset", &NavigationButton::Inset);
}

void NavigationButton::OnCreate() { Get<Button>()->OnClick.Add(this, &NavigationButton::Clicked); }

void NavigationButton::Clicked() {
    MainManager::Vibrate();
    OnNavigationButtonClicked.Raise();
}

void NavigationButton::SetBackgroundColor(Colour color) { Get<Image>()->Color = color; }

void NavigationButton::SetContent(const std::string& icon, vec2 iconSize, const I18n_String& caption) {
    const bool hasIcon = !icon.empty(), hasCaption = caption != I18n_String();
    // `side` is 0 for left and 1 for right; offsets times `inwards` lead away from that side.
    const float side = float(Position) / 2, inwards = 1 - 2 * side;
    Get<Rect>()->Size = {hasCaption ? 130 : 60, Get<Rect>()->Size->y};

    const Ref<Image> image = Find<Image>("Image");
    image->Host().Active = hasIcon;
    if (hasIcon) {
        const Ref<Rect> rect = image->Get<Rect>();
        image->Sprite = Load<Sprite>(icon);
        rect->AnchorMin = rect->AnchorMax = rect->Pivot = vec2(side, 0.5f);
        rect->At = {hasCaption ? 0 : Inset * inwards, 0};
        rect->Size = iconSize;
    }

    const Ref<I18nText> text = Find<I18nText>("Caption");
    text->Host().Active = hasCaption;
    if (hasCaption) {
        constexpr EnumTable<NavigationItem_Data::ItemPosition, Alignment> ALIGNED(
            {Alignment::Left, Alignment::Center, Alignment::Right});
        const float before = hasIcon ? 26 : 20;
        text->i18n_text = caption;
        text->Align = ALIGNED[Position];
        text->FontSize = hasIcon ? 16 : 18;
        text->Get<Rect>()->At = {inwards * before / 2, 0};
        text->Get<Rect>()->Size = {-before, 0};
    }
}
