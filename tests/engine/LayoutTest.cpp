#include "UiScene.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"

class SizeWitness : public Component {
public:
    static inline std::vector<vec2> Heard;
    void OnRectChange() override { Heard.emplace_back(Get<Rect>()->Width(), Get<Rect>()->Height()); }
};
REGISTER_COMPONENT(SizeWitness)

namespace {

class LayoutTest : public UiScene {};

TEST_F(LayoutTest, RectsArePlacedByAnchorDistanceAndSize) {
    struct Case {
        const char* attributes;
        const char* box;
    };
    const Case cases[] = {
        {"size='40 20'", "80 40 40 20"},
        {"anchor='top-right' at='-10 -5' size='40 20'", "150 5 40 20"},
        {"anchor='left' size='40 20'", "0 40 40 20"},
        {"anchor='left' pivot='1 0.5' at='50 0' size='40 20'", "10 40 40 20"},
        {"pivot='1 0.5' at='50 0' size='40 20' anchor='left'", "10 40 40 20"},  // attributes may come in any order
        {"anchor='fill'", "0 0 200 100"},
        {"anchor='fill' size='-20 -10'", "10 5 180 90"},
        {"anchor='fill' margin='15 0'", "15 0 170 100"},
        {"margin='1 2 3 4' anchor='fill' size='0 50'", "1 2 196 94"},
        {"anchor='fill-top' size='0 30'", "0 0 200 30"},
        {"anchor='fill-left' margin='5' size='30 0' at='10 0'", "10 5 30 90"},
        {"anchor='fill-bottom' at='0 10' size='-50 30'", "25 60 150 30"},
        {"anchor='0.25 0 0.75 0.5'", "50 50 100 50"},
        {"anchor='bottom-left' size='40 20' scale='2'", "0 60 80 40"},
        {"size='40 20' turn='90'", "90 30 20 40"},
    };
    for (const Case& c : cases)
        EXPECT_EQ(BoxesIn(Show("<Rect " + std::string(c.attributes) + "/>")), c.box) << c.attributes;
}

TEST_F(LayoutTest, PlacesInTheSceneAreScreenPixels) {
    const auto canvas =
        Show("<Rect name='A' anchor='top-left' at='10 -10' size='20 20'/><Rect name='B' size='50 50'/>", "scale='2'");
    const Ref<Object> a = canvas->Find("A"), b = canvas->Find("B");
    EXPECT_EQ(canvas->Get<Rect>()->Width(), 100);
    EXPECT_EQ(a->Position(), vec3(20, 80, 0));
    EXPECT_EQ(a->LocalPosition(), vec3(-40, 15, 0));
    EXPECT_EQ(a->Scale(), vec3(2, 2, 1));

    a->SetPosition({100, 60, 0});
    EXPECT_EQ(a->Get<Rect>()->At, vec2(50, -20));
    a->SetParent(b, Keep::World);
    EXPECT_EQ(a->Position(), vec3(100, 60, 0));
    const vec2 at = a->Get<Rect>()->At;
    a->SetParent(canvas, Keep::Local);
    EXPECT_EQ(a->Get<Rect>()->At, at);

    // What is placed relative to the window follows its size, even if the position has been read before.
    Screen::Set({400, 100}, 96);
    EXPECT_EQ(b->Position(), vec3(200, 50, 0));
    canvas->Get<Canvas>()->Enabled = false;
    EXPECT_EQ(canvas->Get<Rect>()->Width(), 200);

    // A canvas below another one is a plain rect.
    const auto inner = Show("<Rect size='10 10'/>", "scale='3'");
    EXPECT_EQ(inner->Child(0)->Get<Rect>()->ScreenBox().Size, vec2(30));
    inner->SetParent(canvas, Keep::Local);
    EXPECT_EQ(inner->Child(0)->Get<Rect>()->ScreenBox().Size, vec2(20));
}

TEST_F(LayoutTest, LayoutsPlaceTheirChildren) {
    struct Case {
        const char* what;
        const char* layout;
        const char* boxes;
    };
    const Case cases[] = {
        {"stretched across, one after the other",
         "<VerticalLayout anchor='fill' padding='5 10' spacing='2'><Rect size='0 20'/><Rect prefer='- 30'/></>",
         "5 10 190 20, 5 32 190 30"},
        {"free room by shares",
         "<HorizontalLayout anchor='fill'><Rect size='50 0'/><Rect flex='1'/><Rect flex='2'/></>",
         "0 0 50 100, 50 0 50 100, 100 0 100 100"},
        {"free room to all alike", "<HorizontalLayout anchor='fill' expand='true'><Rect size='50 0'/><Rect/></>",
         "0 0 125 100, 125 0 75 100"},
        {"in the middle, not stretched",
         "<HorizontalLayout anchor='fill' align='center' stretch='false'><Rect size='50 20'/><Rect size='30 40'/></>",
         "60 40 50 20, 110 30 30 40"},
        {"too little room", "<VerticalLayout anchor='fill'><Rect size='0 80'/><Rect size='0 80' flex='1'/></>",
         "0 0 200 80, 0 80 200 80"},
        {"inactive and left out",
         "<VerticalLayout anchor='fill'><Rect size='20 20' active='false'/>"
         "<Rect in-layout='false' anchor='bottom' size='7 7'/><Rect size='0 20'/></>",
         "90 40 20 20, 96.5 93 7 7, 0 0 200 20"},
        {"as high as the content, but not lower than allowed",
         "<Rect anchor='fill'>"
         "<VerticalLayout anchor='fill-top' fit='height' ContentFitter.least='0 30'>"
         "<Rect size='0 20'/></VerticalLayout>"
         "<VerticalLayout anchor='fill-top' fit='height' ContentFitter.least='0 30'>"
         "<Rect size='0 50'/></VerticalLayout></>",
         "0 0 200 30, 0 0 200 50"},
        {"also as a row",
         "<VerticalLayout anchor='fill'><Rect fit='height' ContentFitter.least='0 30'/>"
         "<Rect prefer='- 10' fit='height' ContentFitter.least='0 20'/></>",
         "0 0 200 30, 0 30 200 20"},
        {"a grid fills row by row",
         "<GridLayout anchor='fill' cell='50 20' spacing='10 5' padding='10' columns='2'><Rect/><Rect/><Rect/></>",
         "10 10 50 20, 70 10 50 20, 10 35 50 20"},
        {"as many columns as fit", "<GridLayout anchor='fill' cell='100 20'><Rect/><Rect/><Rect/></>",
         "0 0 100 20, 100 0 100 20, 0 20 100 20"},
        {"columns share the room",
         "<GridLayout anchor='fill' cell='0 20' spacing='10 0' padding='10 0' columns='2'><Rect/><Rect/><Rect/></>",
         "10 0 85 20, 105 0 85 20, 10 20 85 20"},
        {"two rows", "<GridLayout anchor='fill' cell='50 20' rows='2'><Rect/><Rect/><Rect/><Rect/><Rect/></>",
         "0 0 50 20, 50 0 50 20, 100 0 50 20, 0 20 50 20, 50 20 50 20"},
    };
    for (const Case& c : cases) {
        std::string layout = c.layout;
        const std::string tag = layout.substr(1, layout.find(' ') - 1);
        layout.replace(layout.rfind("</>"), 3, "</" + tag + ">");
        EXPECT_EQ(BoxesIn(Show(layout)->Child(0)), c.boxes) << c.what;
    }
    // Spacing is at least one pixel wide, also at another scale of the canvas.
    const auto canvas =
        Show("<HorizontalLayout size='200 100' spacing='1' expand='true'><Rect/><Rect/></HorizontalLayout>");
    EXPECT_EQ(BoxesIn(canvas->Child(0)), "0 0 99.5 100, 100.5 0 99.5 100");
    canvas->Get<Canvas>()->Scale = 0.5f;
    EXPECT_EQ(BoxesIn(canvas->Child(0)), "50 25 49.5 50, 100.5 25 49.5 50");
}

// Nested layouts, as in a scroll view: each is as high as its content.
TEST_F(LayoutTest, SizesAreUpToDateWheneverTheyAreRead) {
    const auto canvas = Show(R"(<Rect name="View" anchor="fill" active="false">
        <VerticalLayout name="Content" anchor="fill-top" fit="height" spacing="10">
            <VerticalLayout name="Panel" padding="5"><Rect size="0 20"/><Rect name="Row" size="0 20"/></VerticalLayout>
            <VerticalLayout><Text name="Text" text="one" font-size="10"/></VerticalLayout>
        </VerticalLayout></Rect>)");
    const auto content = canvas->Find<Rect>("View/Content"), row = canvas->Find<Rect>("View/Content/Panel/Row");
    const auto text = canvas->Find<Text>("View/Content/VerticalLayout/Text");
    const float line = text->PreferredHeight();
    EXPECT_NEAR(line, 11.7f, 0.1f);
    EXPECT_FLOAT_EQ(content->Height(), 50 + 10 + line);

    row->Size = {row->Size->x, 40};  // only the height, as the layout sets the width
    EXPECT_FLOAT_EQ(content->Height(), 70 + 10 + line);
    row->Host().Active = false;
    EXPECT_FLOAT_EQ(content->Height(), 30 + 10 + line);
    text->Text = "one two three four five six seven eight nine ten eleven twelve";
    EXPECT_FLOAT_EQ(content->Height(), 30 + 10 + 2 * line);
    canvas->Find<Rect>("View")->Size = {-140, 0};  // the text needs more lines in a narrower view
    EXPECT_GT(content->Height(), 30 + 10 + 4 * line);
    text->Text = "";
    text->Host().Parent()->Get<VerticalLayout>()->Padding = {0, 3, 0, 4};
    EXPECT_FLOAT_EQ(content->Height(), 30 + 10 + 7 + line);  // an empty text is one line high
}

TEST_F(LayoutTest, ComponentsHearOfEachNewSizeOnce) {
    SizeWitness::Heard.clear();
    const auto canvas = Show("<Rect name='Box' anchor='fill-top' size='0 20' components='SizeWitness'/>");
    const auto heard = [] {
        Ui::Layout();
        return std::exchange(SizeWitness::Heard, {});
    };
    EXPECT_EQ(heard(), std::vector{vec2(200, 20)});  // components hear of their first size too
    EXPECT_EQ(heard(), std::vector<vec2>{});
    const auto box = canvas->Find<Rect>("Box");
    box->At = {0, -10};
    EXPECT_EQ(heard(), std::vector<vec2>{});
    Screen::Set({300, 100}, 96);
    EXPECT_EQ(heard(), std::vector{vec2(300, 20)});
    box->Host().Active = false;
    box->Size = {0, 30};
    EXPECT_EQ(heard(), std::vector<vec2>{});
    box->Host().Active = true;
    EXPECT_EQ(heard(), std::vector{vec2(300, 30)});
}

}
