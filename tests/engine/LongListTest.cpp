#include "engine/ui/LongList.h"

#include "UiApp.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"

namespace {

// Fixture with a list in a view of 100 pixels, which shows five rows of 20 pixels.
class LongListTest : public UiApp {
protected:
    void Open(int count) {
        std::ofstream(m_folder / "Row.xml") << R"(<Rect><InputField anchor="fill"/></Rect>)";
        const auto canvas = Show(R"(<ScrollView anchor="fill" content="List">
            <LongList name="List" anchor="fill-top" rows="Row" row-height="20"/></ScrollView>)");
        m_view = canvas->Below<ScrollView>();
        m_list = canvas->Below<LongList>();
        for (int i = 0; i < count; ++i) m_names.push_back(std::make_shared<std::string>(std::to_string(i)));
        m_list->OnFill.Add(m_list.Raw(), [this](const Ref<Object>& row, int index) {
            row->Below<InputField>()->Text = *m_names.at(index);
            ++m_filled;
        });
        ShowNames();
    }
    void ShowNames() {
        std::vector<LongList::Item> items;
        for (const auto& name : m_names) items.push_back({name.get()});
        m_list->Show(std::move(items));
        m_app.Step();
    }
    void ScrollTo(int row) {
        m_view->Content->At = {0, float(row) * 20};
        m_app.Step();
    }
    // Lists the row objects in use from top to bottom, as text and number of the row: "0@0 1@1 ".
    std::string Rows() const {
        std::string rows;
        for (const Ref<Object>& row : m_list->Host().Children())
            if (row->Active)
                rows += *row->Below<InputField>()->Text + "@" +
                        std::to_string(int(std::lround(-row->Get<Rect>()->At->y / 20))) + " ";
        return rows;
    }

    Ref<ScrollView> m_view;
    Ref<LongList> m_list;
    std::vector<std::shared_ptr<std::string>> m_names;
    int m_filled = 0;
};

TEST_F(LongListTest, OnlyRowsInViewExist) {
    Open(12'000);
    EXPECT_EQ(Rows(), "0@0 1@1 2@2 3@3 4@4 5@5 6@6 7@7 ");
    EXPECT_EQ(m_view->Content->Height(), 240'000);
    ScrollTo(6000);
    EXPECT_EQ(Rows(),
              "5997@5997 5998@5998 5999@5999 6000@6000 6001@6001 6002@6002 6003@6003 6004@6004 6005@6005 6006@6006 "
              "6007@6007 ");
    m_filled = 0;
    ScrollTo(6002);  // fills only the two rows that come into view
    EXPECT_EQ(m_filled, 2);
    EXPECT_EQ(Rows(),
              "5999@5999 6000@6000 6001@6001 6002@6002 6003@6003 6004@6004 6005@6005 6006@6006 6007@6007 6008@6008 "
              "6009@6009 ");
    EXPECT_LE(m_list->Host().ChildCount(), 12);

    m_list->Reveal(3000);
    m_app.Step();
    EXPECT_EQ(BoxesIn(m_list->RowOf(3000)), "0 40 200 20");
    EXPECT_FALSE(m_list->RowOf(6002));
    m_app.Resize(200, 40);
    m_app.Step();
    EXPECT_EQ(Rows(), "2995@2995 2996@2996 2997@2997 2998@2998 2999@2999 3000@3000 3001@3001 3002@3002 ");
}

TEST_F(LongListTest, ShowsItsEndAtOnceWhenItGetsShorter) {
    Open(12'000);
    ScrollTo(6000);
    m_names.resize(20);
    ShowNames();
    EXPECT_EQ(Rows(), "12@12 13@13 14@14 15@15 16@16 17@17 18@18 19@19 ");
    m_names.resize(2);
    ShowNames();
    EXPECT_EQ(Rows(), "0@0 1@1 ");
}

TEST_F(LongListTest, AnEditedRowStaysWithItsEntry) {
    Open(100);
    m_app.Tap(At(100, 30));
    m_app.Type("!");
    m_app.Step();
    const auto field = m_list->RowOf(1)->Below<InputField>();
    *m_names[1] = "1!";
    ScrollTo(50);
    m_names.insert(m_names.begin(), std::make_shared<std::string>("new"));
    ShowNames();
    EXPECT_TRUE(field->Editing());
    EXPECT_EQ(m_list->RowOf(2)->Below<InputField>(), field);
    ScrollTo(0);
    EXPECT_EQ(Rows(), "new@0 0@1 1!@2 2@3 3@4 4@5 5@6 6@7 ");

    std::string ended;
    field->OnEditEnd.Add(field.Raw(), [&](const std::string& text) { ended = text; });
    m_names.erase(m_names.begin() + 2);  // removes the item that is being edited
    ShowNames();
    EXPECT_EQ(ended, "1!");
    EXPECT_EQ(Rows(), "new@0 0@1 2@2 3@3 4@4 5@5 6@6 7@7 ");
    m_names.resize(2);
    ShowNames();
    EXPECT_EQ(Rows(), "new@0 0@1 ");
}

}
