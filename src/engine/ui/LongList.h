#pragma once

#include "engine/scene/Template.h"
#include "engine/ui/Rect.h"

// A virtual list: a column of rows of equal height, of which only those in view exist as objects, so that 12,000 rows
// cost no more than 20. Stands in a ScrollView, as its content or a part of the content. Row objects that leave the
// view are reused for other items:
//     <ScrollView anchor="fill" content="Rooms">
//       <LongList name="Rooms" anchor="fill-top" rows="Prefabs/GUI/Controls/RoomRow"/>
//     </ScrollView>
//     m_list->OnFill.Add(this, &RoomTable::Fill);  // void Fill(Ref<Object> row, int index)
//     m_list->Show(int(m_rooms.size()));
// OnFill therefore has to set everything that differs between rows. Data for the event handlers of a row are kept in a
// component on the row.
class LongList : public RectPart {
public:
    // When the list changes, an item with the same `Of` keeps its row object, and so a text that is being edited there.
    struct Item {
        const void* Of = nullptr;  // identifies what the row shows
        int Look = 0;              // index in Rows
        bool operator==(const Item& other) const = default;
    };

    std::vector<std::shared_ptr<Template>> Rows;  // one template, or several for rows that look different
    Property<float> RowHeight{*this, &LongList::Changed, 50.0f};
    Event<Ref<Object>, int> OnFill;  // the row object has to show the item with this index

    // Sets the items. At the end of the frame OnFill is raised for all rows in view, even for unchanged items.
    void Show(std::vector<Item> items);
    void Show(int count) { Show(std::vector<Item>(count)); }
    int Count() const { return int(m_items.size()); }

    Ref<Object> RowOf(int index) const;  // none if out of view, or if Show() was called in this frame
    void Reveal(int index);  // scrolls as little as needed; if no part was in view, shows two rows above, too

    void OnStart() override { OnLateFrame(); }
    void OnLateFrame() override;
    void Join(Rect::Companions&) override {}
    static void Describe(Kind& kind);

private:
    struct Row {
        Ref<class Object> Object;
        Item Shown;
        int Index;
        bool IsNew;  // OnFill has not been raised yet
    };

    void Changed();
    std::pair<int, int> InView() const;  // indices of the first row that has to exist, and of the one after the last
    void UpdateIndices();
    void Release(int first, int end);
    Row AcquireRow(int index);
    void Place();

    std::vector<Item> m_items;
    std::vector<Row> m_rows;   // existing rows, in the order of the list
    std::vector<Row> m_spare;  // inactive row objects for reuse
    std::pair<int, int> m_inView{0, 0};
    bool m_isOld = false;  // the items have changed since the last OnLateFrame
};
