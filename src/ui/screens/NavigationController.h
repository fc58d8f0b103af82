#pragma once

#include "engine/base/Lock.h"
#include "engine/scene/Scene.h"
#include "ui/screens/ViewController.h"

class MainView;
class NavigationBar;

// A stack of screens. The topmost is visible and fills the navigation bar; new ones slide in over it. The lowest always
// stays.
class NavigationController : public Component {
public:
    Event<Ref<ViewController>> OnViewChanged;  // raised when another screen is topmost, and after RefreshViewController

    // Creates a screen, passes `args` to its Initialize, and puts the screen on top. Returns null while another
    // screen is sliding in or out.
    template <class Screen, class... Args>
    Ref<Screen> PushViewController(bool animated, Args&&... args) {
        if (BlockNavigation()) return nullptr;
        const Lock::Holder block = m_block.Hold();
        const Ref<Screen> screen = ViewController::Create<Screen>(Panel());
        screen->ParentNavigationController = this;
        try {
            screen->Initialize(std::forward<Args>(args)...);
        } catch (...) {
            Destroy(screen->Host());
            throw;
        }
        Push(screen, animated);
        return screen;
    }
    void PopViewController(bool animated);
    void ReturnToRoot();

    Ref<ViewController> CurrentViewController() const { return m_stack.empty() ? nullptr : m_stack.back(); }
    bool BlockNavigation() const { return m_block; }  // true while a screen is sliding in or out

    // For the topmost screen, after it has changed its own properties:
    void RefreshViewController();
    void RefreshNavigationItems();
    // Changes the title of a screen, even while another one covers it.
    void SetNavigationTitle(ViewController& screen, const I18n_String& title);

    void Initialize(Ref<MainView> mainView, Ref<NavigationBar> navigationBar);  // called by ContainerController
    static void Describe(Kind& kind);

private:
    Ref<Object> Panel() const;
    void Push(Ref<ViewController> screen, bool animated);
    template <class... Args>
    void PassOn(Event<Args...>& click, void (ViewController::*handler)(const Args&...));

    std::vector<Ref<ViewController>> m_stack;
    Ref<MainView> m_mainView;
    Ref<NavigationBar> m_navigationBar;
    Lock m_block;
    Lock::Holder m_sliding;
};
