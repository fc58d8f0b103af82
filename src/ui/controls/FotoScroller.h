#pragma once

#include "engine/ui/ScrollView.h"

// A row of pages as wide as the screen, such as photos. It always comes to rest on a page: a flick turns to the next
// one, and so do the wheel and the arrow keys.
class FotoScroller : public Component {
public:
    Event<int> SelectedIndexChanged;  // also for the same page again

    void Initialize(int itemCount, float spaceBetweenItems);
    void SelectIndex(int index);  // at once; limited to the pages there are
    int SelectedIndex() const { return m_selectedIndex; }
    float GetPositionOfIndex(int index) const;  // of the content, to the left of 0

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
    float m_space = 100;  // between pages
    float m_width = 0;    // of a page
    int m_selectedIndex = -1;
};
