#include "ui/screens/NavigationController.h"

#include "engine/ui/Ui.h"
#include "ui/animation/Slide.h"
#include "ui/controls/HardwareButton.h"
#include "ui/screens/MainView.h"
#include "ui/screens/NavigationBar.h"

void NavigationController::Describe(Kind& kind) { kind.Requires<HardwareButton>(); }

void NavigationController::Initialize(Ref<MainView> mainView, Ref<NavigationBar> navigationBar) {
    m_mainView = mainView;
    m_navigationBar = navigationBar;
    PassOn(m_navigationBar->OnBackButtonClicked, &ViewController::OnBackNavButtonClicked);
    PassOn(Get<HardwareButton>()->OnHardwareBackButtonClicked, &ViewController::OnBackNavButtonClicked);
    PassOn(m_navigationBar->OnNextButtonClicked, &ViewController::OnNextNavButtonClicked);
    PassOn(m_navigationBar->OnLeftButtonClicked, &ViewController::OnLeftNavButtonClicked);
    PassOn(m_navigationBar->OnRightButtonClicked, &ViewController::OnRightNavButtonClicked);
    PassOn(m_navigationBar->OnCustomButtonClicked, &ViewController::OnCustomNavButtonClicked);
}

template <class... Args>
void NavigationController::PassOn(Event<Args...>& click, void (ViewController::*handler)(const Args&...)) {
    click.Add(this, [this, handler](const Args&... args) {
        if (const auto screen = CurrentViewController(); screen && !BlockNavigation()) ((*screen).*handler)(args...);
    });
}

Ref<Object> NavigationController::Panel() const { return m_mainView->Panel(); }

// --- The stack

void NavigationController::Push(Ref<ViewController> screen, bool animated) {
    const Ref<ViewController> covered = CurrentViewController();
    if (covered && Has(screen->VisibleItems, NavigationBarItemType::BackButton) && screen->LeftCaption == I18n_String())
        screen->LeftCaption = covered->Title;
    m_stack.push_back(screen);
    RefreshViewController();
    const auto arrived = [this, covered, screen] {
        if (covered) covered->SetActive(false);
        m_sliding.Release();
        screen->SetActive(true);
    };
    Ui::Select(screen->Host());  // the new screen gets the keys
    if (!animated) return arrived();
    m_sliding = m_block.Hold();
    const auto slide = screen->Add<Slide>();
    slide->OnFinished.Add(this, arrived);
    slide->Sideways(1, 0);
}

void NavigationController::PopViewController(bool animated) {
    if (m_stack.size() < 2 || BlockNavigation()) return;
    const Lock::Holder block = m_block.Hold();
    const Ref<ViewController> popped = m_stack.back();
    m_stack.pop_back();
    if (animated) {
        m_sliding = m_block.Hold();
        const auto slide = popped->Add<Slide>();
        slide->OnFinished.Add(this, [this, popped] {
            Destroy(popped->Host());
            m_sliding.Release();
        });
        slide->Sideways(0, 1);
    } else {
        Destroy(popped->Host());
    }
    RefreshViewController();
    m_stack.back()->SetActive(true);
}

void NavigationController::ReturnToRoot() {
    if (m_stack.empty()) return;
    m_stack.resize(1);
    for (const Ref<Object>& screen : Panel()->Children())  // includes screens that are still sliding out
        if (screen != &m_stack[0]->Host()) Destroy(screen);
    m_sliding.Release();
    RefreshViewController();
    m_stack.back()->SetActive(true);
}

// --- The topmost screen in the container

void NavigationController::RefreshViewController() {
    const Ref<ViewController> screen = CurrentViewController();
    if (!screen) return;
    RefreshNavigationItems();
    m_mainView->ChangeView(screen, m_navigationBar->Height());
    OnViewChanged.Raise(screen);
}

void NavigationController::RefreshNavigationItems() {
    if (const auto screen = CurrentViewController()) m_navigationBar->SetNavigationItems(*screen);
}

void NavigationController::SetNavigationTitle(ViewController& screen, const I18n_String& title) {
    screen.Title = title;
    if (CurrentViewController() == &screen && Has(screen.VisibleItems, NavigationBarItemType::Title))
        m_navigationBar->SetNavigationTitle(title);
}
