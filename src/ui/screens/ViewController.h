#pragma once

#include "engine/resources/Palette.h"
#include "engine/ui/Image.h"
#include "ui/screens/NavigationItem.h"

class NavigationController;

// What the navigation bar shows of a screen, joined by |.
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

// Base of all screens. The template says how a screen looks; its class finds the named parts and wires them. It stands
// on the template's root object and ends with it:
//
//     class LoginViewController : public ViewController {
//     public:
//         static constexpr const char* View = "ProjectViews/LoginView";  // below Prefabs/GUI/Views/
//         void Initialize(Account account);  // says what the bar shows, fills the controls, then listens to them
//     };
//     navigation->PushViewController<LoginViewController>(true, account);
//
// A template anchored `fill` takes exactly the room that there is; one anchored `fill-top` is as high as it says, or
// wants with fit="height", and scrolls.
class ViewController : public Component {
public:
    using Items = NavigationBarItemType;
    using ItemPosition = NavigationItem_Data::ItemPosition;

    // --- What the bar shows while this screen is on top. After a change: RefreshNavigationItems().
    I18n_String Title;
    Items VisibleItems = Items::None;
    std::vector<NavigationItem_Data> CustomItems;
    I18n_String LeftCaption;            // of the back button; if Initialize sets none, the title of the screen below
    I18n_String RightCaption;           // of the next button
    std::string LeftImage, RightImage;  // icons of the left and right button
    vec2 LeftImageSize{32}, RightImageSize{32};
    Colour NavigationBarColor = Palette<"app">;
    bool NavigationBarHasShadow = true;

    // --- How it is shown. After a change: RefreshViewController().
    Colour BackgroundColor{};
    bool ViewIsFixed = false;       // is not scrolled as a whole
    bool ViewIsFullscreen = false;  // keeps its own height; takes the bar's place too, if it has none
    bool ViewHasNavigationBar = true;
    bool ScrollIndicatorUp = false, ScrollIndicatorDown = false;  // arrows while there is more to scroll to

    Ref<NavigationController> ParentNavigationController;

    // --- What happens to it
    virtual void SetActive(bool active);  // it has come to the top of the stack, or another one covers it
    virtual void ChangeLayout() {}  // its room has another size: before it is first seen, and after turning the device
    virtual void OnBackNavButtonClicked();  // also the back key; goes back, unless the screen does something else
    virtual void OnNextNavButtonClicked();
    virtual void OnLeftNavButtonClicked();
    virtual void OnRightNavButtonClicked();
    virtual void OnCustomNavButtonClicked(const std::string& data);  // of the item

    // Sets the height of a template that does not find it by itself. It is never less than the room.
    void ChangeSize(vec2 size);

    // Makes a screen that stands on no stack, such as a viewer over the 3D scene.
    template <class Screen>
    static Ref<Screen> Create(Ref<Object> parent) {
        return MakeView(Screen::View, parent)->template Add<Screen>();
    }
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    friend class MainView;
    static Ref<Object> MakeView(const std::string& name, Ref<Object> parent);

    Ref<Image> m_ground;
    float m_ownHeight = -1;  // as template or screen have set it
    vec2 m_laidOutFor{-1};
};

// A screen without content.
class EmptyViewController : public ViewController {
public:
    static constexpr const char* View = "EmptyView";
    void Initialize() { VisibleItems = Items::Title; }
};
