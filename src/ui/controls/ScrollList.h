#pragma once

#include "engine/ui/ScrollView.h"

// Makes a reel of the scroll view on its object: one entry stands in the middle, and whatever has moved the content, it
// comes to rest exactly on an entry.
class ScrollList : public Component {
public:
    Event<int> OnIndexChanged;  // the reel rests on another entry

    void Initialize(float itemHeight, int itemCount);  // empty rows do not count
    void SelectIndex(int index);                       // turns to it at once, and tells of it
    void ShowIndex(int index);                         // the same in silence
    void Settle();         // ends a movement now, for who asks for the choice before the reel rests
    int InMiddle() const;  // the entry nearest to the middle

    void OnCreate() override;
    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer&) override;
    void OnFixedStep() override;

    static void Describe(Kind& kind);

private:
    float Scrolled() const { return m_view->Content->At->y; }
    float PlaceOf(int index) const { return m_itemHeight * float(index); }
    bool Rests() const { return Scrolled() == PlaceOf(std::max(0, m_selectedIndex)); }

    Ref<ScrollView> m_view;
    float m_itemHeight = 40;
    int m_itemCount = 0;
    int m_selectedIndex = -1;  // before the first choice it stands on entry 0
    bool m_held = false;
};
