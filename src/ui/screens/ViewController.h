#pragma once

#include "engine/resources/Palette.h"
#include "engine/ui/Image.h"
#include "ui/screens/NavigationItem.h"

class NavigationController;

// The items of the navigation bar that a screen uses, combined with |.
enum class NavigationBarItemType {
    None = 0,
    BackButton = 1,
    NextButton = 2,
    LeftButton = 4,
    RightButton = 8,
    Title = 16,
    Custom = 32,
};
constexpr NavigationBarItemType operator|(NavigationBarItemType a, NavigationBarItemType b) {
    return NavigationBarItemType(int(a) | int(b));
}
constexpr bool Has(NavigationBarItemType items, NavigationBarItemType item) { return int(items) & int(item); }

// Base of all screens. The template defines how a screen looks; the class finds the named parts and connects them. The
// component stands on the root object of the template:
//
//     class ProjektViewController : public ViewController {
//     public:
//         static constexpr const char* View = "ProjectViews/ProjektView";  // below Prefabs/GUI/Views/
//         // Sets up the navigation bar, fills the controls, then listens to them.
//         void Initialize(std::shared_ptr<Projekt> project);
//     };
//     navigation->PushViewController<ProjektViewController>(true, project);
//
// A template anchored `fill` has exactly the size of the visible area. One anchored `fill-top` scrolls: its height is
// set in the template or, with fit="height", by its content. For tabs of its own, a screen has a TabBarController in
// its template, as tests/gallery/Prefabs/GUI/Views/TabsView.xml.
class ViewController : public Component {
public:
    using Items = NavigationBarItemType;
    using ItemPosition = NavigationItem_Data::ItemPosition;

    // --- Content of the navigation bar while this screen is topmost. After a change call RefreshNavigationItems().
    I18n_String Title;
    Items VisibleItems = Items::None;
    std::vector<NavigationItem_Data> CustomItems;
    I18n_String LeftCaption;            // caption of the back button; if empty, the title of the screen below
    I18n_String RightCaption;           // caption of the next button
    std::string LeftImage, RightImage;  // icons of the left and right button
    vec2 LeftImageSize{32}, RightImageSize{32};
    Colour NavigationBarColor = Palette<"app">;
    bool NavigationBarHasShadow = true;

    // --- Appearance. After a change call RefreshViewController().
    Colour BackgroundColor{};
    bool ViewIsFixed = false;          // does not scroll as a whole
    bool ViewIsFullscreen = false;     // keeps its own height; without a navigation bar, fills the space of the bar
    bool ViewHasNavigationBar = true;  // false has an effect only with ViewIsFullscreen
    bool ScrollIndicatorUp = false, ScrollIndicatorDown = false;  // show arrows while there is more content

    Ref<NavigationController> ParentNavigationController;

    // --- Callbacks
    virtual void SetActive(bool active);  // called when the screen becomes topmost, or is covered by another screen
    // Called before the screen is first seen, and whenever the size of the visible area has changed.
    virtual void ChangeLayout() {}
    virtual void OnBackNavButtonClicked();  // also called for the back key; by default closes the screen
    virtual void OnNextNavButtonClicked();
    virtual void OnLeftNavButtonClicked();
    virtual void OnRightNavButtonClicked();
    virtual void OnCustomNavButtonClicked(const std::string& data);  // with the data of the tapped item

    // Sets the height of a screen whose template does not determine it. The screen is at least as high as the visible
    // area.
    void ChangeSize(vec2 size);

    // Creates a screen without adding it to a stack, for example a photo viewer over the 3D scene.
    template <class Screen>
    static Ref<Screen> Create(Ref<Object> parent) {
        return MakeView(Screen::View, parent)->template Add<Screen>();
    }
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    friend class MainView;
    static Ref<Object> MakeView(const std::string& name, Ref<Object> parent);

    Ref<Image> m_background;
    float m_ownHeight = -1;  // set by the template or ChangeSize; -1 before the first layout
    vec2 m_laidOutFor{-1};   // size of the visible area at the last ChangeLayout
};

// A screen without content.
class EmptyViewController : public ViewController {
public:
    static constexpr const char* View = "EmptyView";
    void Initialize() { VisibleItems = Items::Title; }
};
