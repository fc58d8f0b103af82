#include "ui/screens/MainView.h"

#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "ui/DpCanvasScaler.h"

REGISTER_COMPONENT(MainView)

void MainView::ChangeView(Ref<ViewController> screen, float barHeight) {
    m_screen = screen;
    const float top = screen->ViewIsFullscreen && !screen->ViewHasNavigationBar ? 0 : barHeight;
    const Ref<Rect> room = Get<Rect>();
    room->Size = {0, -top};
    room->At = {0, -top / 2};

    const Ref<ScrollView> scroll = Get<ScrollView>();
    if (const Ref<Rect> view = screen->Get<Rect>(); scroll->Content != view) {
        scroll->Content = view;
        scroll->Velocity = vec2(0);  // the previous screen may have been gliding
    }
    LayOut();
    ShowBackground(*screen);
    const auto show = [&](const char* name, bool used) {
        if (const auto indicator = TryFind<ScrollIndicator>(name))
            indicator->Reset(used ? scroll : nullptr, indicator->TryFind("Arrow"));
    };
    show("ScrollIndicatorUp", screen->ScrollIndicatorUp);
    show("ScrollIndicatorDown", screen->ScrollIndicatorDown);
}

// Gives a screen an opaque background, unless its template has one, so that it hides the screen over which it slides.
void MainView::ShowBackground(ViewController& screen) {
    if (!screen.m_background && !screen.Get<Graphic>()) screen.m_background = screen.Add<Image>();
    if (screen.m_background) screen.m_background->Color = screen.BackgroundColor;
}

void MainView::OnRectChange() {
    if (m_screen) LayOut();
}

bool MainView::IsCovered() const {
    const Ref<DpCanvasScaler> canvas = Above<DpCanvasScaler>();
    return canvas && canvas->IsCovered();
}

void MainView::LayOut() {
    const vec2 size(Get<Rect>()->Width(), Get<Rect>()->Height());
    // The on-screen keyboard does not change the layout of the screen: the screen can be scrolled instead.
    const bool isCovered = IsCovered() && size.x == m_fullSize.x && size.y < m_fullSize.y;
    if (!isCovered) m_fullSize = size;
    Panel()->Get<Rect>()->Size = {0, m_fullSize.y};
    const Ref<ScrollView> scroll = Get<ScrollView>();
    scroll->Enabled = isCovered || !m_screen->ViewIsFixed;
    if (!scroll->Enabled) scroll->SetPosition({0, 1});
    if (m_screen->m_laidOutFor != m_fullSize) {
        m_screen->m_laidOutFor = m_fullSize;
        m_screen->ChangeLayout();
    }
    FitHeight(*m_screen);
}

void MainView::FitHeight(ViewController& screen) {
    const Ref<Rect> view = screen.Get<Rect>();
    if (screen.ViewIsFullscreen || view->AnchorMin->y != view->AnchorMax->y) return;
    const Ref<ContentFitter> fitter = view->Get<ContentFitter>();
    Property<vec2>& size = fitter && fitter->Fits(1) ? fitter->Least : view->Size;
    if (screen.m_ownHeight < 0) screen.m_ownHeight = size->y;
    size = {size->x, std::max(screen.m_ownHeight, m_fullSize.y)};
}
