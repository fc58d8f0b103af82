#include "ui/screens/NavigationBar.h"

#include <algorithm>

#include "engine/base/EnumTable.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Image.h"
#include "ui/I18nText.h"
#include "ui/screens/NavigationButton.h"

REGISTER_COMPONENT(NavigationBar)

void NavigationBar::Describe(Kind& kind) { kind.Requires<Rect>(); }

void NavigationBar::OnCreate() {
    const std::pair<const char*, Event<>*> buttons[] = {{"btnBack", &OnBackButtonClicked},
                                                        {"btnNext", &OnNextButtonClicked},
                                                        {"btnLeft", &OnLeftButtonClicked},
                                                        {"btnRight", &OnRightButtonClicked}};
    for (const auto& [name, event] : buttons)
        Find<NavigationButton>(name)->OnNavigationButtonClicked.Add(this, [event = event] { event->Raise(); });
}

void NavigationBar::SetNavigationTitle(const I18n_String& title) {
    Find<I18nText>("txtTitle")->i18n_text = title;
    PlaceTitle();
}

// Centres the title in the bar or, if it is too long, gives it all the space between the buttons. The custom items in
// the centre are placed alike, and scaled down if necessary.
void NavigationBar::PlaceTitle() {
    constexpr const char* SIDES[][3] = {{"btnBack", "btnLeft", "LeftPanel"}, {"btnNext", "btnRight", "RightPanel"}};
    constexpr float GAP = 10;
    const float bar = Get<Rect>()->Width();
    vec2 taken(0);
    for (int side = 0; side < 2; ++side)
        for (const char* name : SIDES[side])
            if (const Ref<Rect> part = Find<Rect>(name); part->Host().Active)
                taken[side] = std::max(taken[side], part->Width());
    const auto leftAndRightOf = [&](float length, vec2 sides) {
        const float wider = std::max(sides.x, sides.y);
        return length <= bar - 2 * wider ? vec2(wider) : sides;
    };

    const Ref<Text> title = Find<Text>("txtTitle");
    const vec2 besideTitle = leftAndRightOf(title->PreferredWidth(), taken + GAP);
    title->Get<Rect>()->At = {(besideTitle.x - besideTitle.y) / 2, 0};
    title->Get<Rect>()->Size = {-besideTitle.x - besideTitle.y, 0};

    const Ref<Rect> items = Find<Rect>("CenterPanel");
    const float length = std::max(1.0f, items->Width());
    const vec2 besideItems = leftAndRightOf(length, taken);
    items->At = {(besideItems.x - besideItems.y) / 2, 0};
    items->Host().SetLocalScale(vec3(std::clamp((bar - besideItems.x - besideItems.y) / length, 0.0f, 1.0f)));
}

void NavigationBar::SetNavigationItems(const ViewController& screen) {
    using enum NavigationBarItemType;
    const Colour ground = screen.NavigationBarColor;
    const auto show = [&](const char* name, NavigationBarItemType item, const std::string& icon, vec2 iconSize,
                          const I18n_String& caption) {
        const Ref<NavigationButton> button = Find<NavigationButton>(name);
        button->Host().Active = Has(screen.VisibleItems, item);
        button->SetContent(icon, iconSize, caption);
        button->SetBackgroundColor(ground);
    };
    show("btnBack", BackButton, "back", vec2(36), screen.LeftCaption);
    show("btnNext", NextButton, "next", vec2(36), screen.RightCaption);
    show("btnLeft", LeftButton, screen.LeftImage, screen.LeftImageSize, {});
    show("btnRight", RightButton, screen.RightImage, screen.RightImageSize, {});
    for (const Ref<Object>& item : m_customItems) Destroy(item);
    m_customItems.clear();
    if (Has(screen.VisibleItems, Custom))
        for (const NavigationItem_Data& item : screen.CustomItems) ShowCustomItem(item, ground);
    SetNavigationTitle(Has(screen.VisibleItems, Title) ? screen.Title : I18n_String());

    const bool hasBar = screen.ViewHasNavigationBar || !screen.ViewIsFullscreen;
    const Ref<Image> bar = Find<Image>("Background");
    bar->Host().Active = hasBar;
    bar->Color = ground;
    Find("GradientBar")->Active = hasBar && screen.NavigationBarHasShadow;
}

void NavigationBar::ShowCustomItem(const NavigationItem_Data& item, Colour ground) {
    constexpr EnumTable<NavigationItem_Data::ItemPosition, const char*> PANELS(
        {"LeftPanel", "CenterPanel", "RightPanel"});
    const bool isText = item.Type == NavigationItem_Data::ItemType::Text;
    const auto original =
        Load<Template>(isText ? "Prefabs/GUI/Controls/NavigationText" : "Prefabs/GUI/Controls/NavigationButton");
    const Ref<Object> shown = Scene::Create(*original, Find(PANELS[item.Position]));
    shown->Name = item.Name;
    m_customItems.push_back(shown);
    if (isText) {
        shown->Get<I18nText>()->i18n_text = item.Text;
        return;
    }
    const Ref<NavigationButton> button = shown->Get<NavigationButton>();
    button->Position = item.Position;
    button->SetContent(item.Image, item.ImageSize, item.Text);
    button->SetBackgroundColor(ground);
    // Without data, the item is an icon that cannot be tapped.
    if (item.Data.empty()) {
        button->Get<Button>()->Interactable = false;
        button->Get<Button>()->Press = PressLook::None();
        return;
    }
    button->OnNavigationButtonClicked.Add(this, [this, data = item.Data] { OnCustomButtonClicked.Raise(data); });
}
