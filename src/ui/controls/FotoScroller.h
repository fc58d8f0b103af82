#pragma once

#include "engine/ui/ScrollView.h"

// Pages as wide as the screen, such as photos, that scroll sideways and always snap to a page. A flick, a notch of the
// mouse wheel and an arrow key turn one page.
class FotoScroller : public Component {
public:
    Event<int> SelectedIndexChanged;  // raised even if the page has not changed

    void Initialize(int itemCount, float spaceBetweenItems);
    void SelectIndex(int index);  // without animation; clamps `index` to the existing pages
    int SelectedIndex() const { return m_selectedIndex; }
    float GetPositionOfIndex(int index) const;  // x of the content that shows this page, 0 or negative

    void OnCreate() override;
    void OnDrag(const Pointer&) override;
    void OnDragEnd(const Pointer&) override;
    bool OnStroke(const Stroke& stroke) override;
    static void Describe(Kind& kind);

private:
    void TurnBy(int pages);
    void TurnTo(int index);
    int WhereToRest() const;

    Ref<ScrollView> m_scrollRect;
    int m_itemCount = 0;
    float m_space = 100;  // gap between two pages
    float m_width = 0;    // width of a page
    int m_selectedIndex = 0;
};
