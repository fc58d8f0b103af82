#pragma once

#include "engine/ui/ScrollView.h"
#include "ui/controls/ScrollPickerButton.h"

// Makes a reel of the scroll view on its object: one entry stands in the middle, and whatever has moved the content, it
// comes to rest exactly on an entry. The one in the middle is bold. A tap on another one, the arrow keys and the wheel
// turn it too.
class ScrollList : public Component {
public:
    Event<int> OnIndexChanged;  // the reel rests on another entry

    void Initialize(float itemHeight, std::vector<Ref<ScrollPickerButton>> items);
    void SelectIndex(int index);  // turns to it at once, and tells of it
    void ShowIndex(int index);    // the same in silence
    void TurnTo(int index);       // in a moment
    void Settle();                // ends a movement now, for who asks for the choice before the reel rests

    void OnCreate() override;
    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer&) override;
    void OnTap(const Pointer& pointer) override;
    bool OnStroke(const Stroke& stroke) override;
    void OnFixedStep() override;

    static void Describe(Kind& kind);

private:
    void TurnBy(int entries);
    int InMiddle() const;  // the entry nearest to the middle
    void MarkMiddle();
    int Count() const { return int(m_items.size()); }
    float Scrolled() const { return m_view->Content->At->y; }
    float PlaceOf(int index) const { return m_itemHeight * float(index); }
    bool Rests() const { return m_goal < 0 && Scrolled() == PlaceOf(std::max(0, m_selectedIndex)); }
    bool Glides() const;

    Ref<ScrollView> m_view;
    float m_itemHeight = 40;
    std::vector<Ref<ScrollPickerButton>> m_items;
    int m_selectedIndex = -1;  // before the first choice it stands on entry 0
    int m_marked = -1;
    int m_goal = -1;  // of turning
    bool m_held = false;
    float m_wheel = 0;  // notches that have not yet made an entry
};
