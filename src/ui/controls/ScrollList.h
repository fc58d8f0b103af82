#pragma once

#include "engine/ui/ScrollView.h"
#include "ui/controls/ScrollPickerButton.h"

// Turns the ScrollView on its object into a wheel picker: however the content was scrolled, it snaps to an entry, which
// stands in the middle in bold. Taps on other entries, the arrow keys and the mouse wheel turn it too.
class ScrollList : public Component {
public:
    Event<int> OnIndexChanged;  // the wheel has stopped at another entry

    void Initialize(float itemHeight, std::vector<Ref<ScrollPickerButton>> items);
    void SelectIndex(int index);  // without animation; raises OnIndexChanged
    void ShowIndex(int index);    // without animation or event
    void TurnTo(int index);       // animated
    void Settle();                // skips the rest of a movement; call it before reading the selection

    void OnCreate() override;
    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer&) override;
    void OnTap(const Pointer& pointer) override;
    bool OnStroke(const Stroke& stroke) override;
    void OnFixedStep() override;

    static void Describe(Kind& kind);

private:
    void TurnBy(int entries);
    int MiddleIndex() const;  // index of the entry nearest to the middle, or -1
    void MarkMiddle();
    int Count() const { return int(m_items.size()); }
    float Scrolled() const { return m_view->Content->At->y; }
    float OffsetOf(int index) const { return m_itemHeight * float(index); }
    bool Rests() const { return m_goal < 0 && Scrolled() == OffsetOf(std::max(0, m_selectedIndex)); }
    bool Glides() const;

    Ref<ScrollView> m_view;
    float m_itemHeight = 40;
    std::vector<Ref<ScrollPickerButton>> m_items;
    int m_selectedIndex = -1;  // -1 until the first selection, although entry 0 is in the middle
    int m_marked = -1;         // entry that is drawn bold, or -1
    int m_goal = -1;           // entry to which the wheel is being turned, or -1
    bool m_held = false;
    float m_wheel = 0;  // fraction of an entry left over from the mouse wheel
};
