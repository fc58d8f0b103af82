#pragma once

#include "engine/base/Lock.h"
#include "engine/scene/Scene.h"
#include "ui/screens/ViewController.h"

class MainView;
class NavigationBar;

// A stack of screens: the top one is shown, new ones slide in over it, and the bar describes it. The first one stays.
class NavigationController : public Component {
public:
    Event<Ref<ViewController>> OnViewChanged;  // another screen has come to the top, or the top one was refreshed

    // Makes a screen, which gets `args` in its Initialize, and puts it on top. None while another one comes or goes.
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
    bool BlockNavigation() const { return m_block; }  // a screen is coming or going

    // After the current screen has changed what it says about itself:
    void RefreshViewController();
    void RefreshNavigationItems();
    void SetNavigationTitle(const I18n_String& title);  // also of the screen; for names that are edited on it

    void Initialize(Ref<MainView> mainView, Ref<NavigationBar> navigationBar);  // by the container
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
