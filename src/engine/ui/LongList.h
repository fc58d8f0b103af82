#pragma once

#include "engine/scene/Template.h"
#include "engine/ui/Rect.h"

// A column of rows of one height, of which only those in view exist: 12,000 rows cost no more than 20. It is the
// content of a scroll view, or a part of it. Rows that leave the view are filled anew for those that come into it:
//     <ScrollView anchor="fill" content="Rows"> <LongList name="Rows" anchor="fill-top" rows="RoomRow"/> </ScrollView>
//     m_list->OnFill.Add(this, &RoomTable::Fill);  // void Fill(Ref<Object> row, int index)
//     m_list->Show(int(m_rooms.size()));
// Filling sets all that differs between rows. What a row's own handlers need to know is kept by a component on it.
class LongList : public RectPart {
public:
    struct Item {
        const void* Of = nullptr;  // what is shown: its row stays the same, and with it a text that is being written
        int Look = 0;              // which one of Rows
        bool operator==(const Item& other) const = default;
    };

    std::vector<std::shared_ptr<Template>> Rows;
    Property<float> RowHeight{*this, &LongList::Changed, 50.0f};
    Event<Ref<Object>, int> OnFill;  // this row shows the item with this index from now on

    // From the next picture on; the rows in view are filled anew each time.
    void Show(std::vector<Item> items);
    void Show(int count) { Show(std::vector<Item>(count)); }
    int Count() const { return int(m_items.size()); }

    Ref<Object> RowOf(int index) const;  // none out of view
    void Reveal(int index);              // scrolls to it, with two rows above it; just so far if a part is seen

    void OnStart() override { OnLateFrame(); }
    void OnLateFrame() override;
    void Join(Rect::Companions&) override {}
    static void Describe(Kind& kind);

private:
    struct Row {
        Ref<class Object> Object;
        Item Shown;
        int Index;
        bool IsNew;  // has not been filled yet
    };

    void Changed();
    std::pair<int, int> InView() const;  // the first row, and the one after the last
    void FindItemsAnew();
    void Release(int first, int end);
    Row Take(int index);
    void Place();

    std::vector<Item> m_items;
    std::vector<Row> m_rows;   // in the order of the list
    std::vector<Row> m_spare;  // for what comes into view next
    std::pair<int, int> m_inView{0, 0};
    bool m_isOld = false;
};
