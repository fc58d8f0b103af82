#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/DevLog.h"
#include "engine/resources/ResourceText.h"
#include "engine/scene/Scene.h"
#include "support/TemporaryFolder.h"

class Panel : public Component {
public:
    struct Row {
        std::string Name;
        vec2 Size{0};
        static void Describe(ItemFields<Row>& fields) {
            fields.Property("name", &Row::Name);
            fields.Property("size", &Row::Size);
        }
    };
    std::string De;
    std::string Hint;
    Colour Ground;
    Ref<Panel> Next;
    std::vector<Row> Rows;

    static void Describe(Kind& kind) {
        kind.Property("de", &Panel::De);
        kind.Property("hint", &Panel::Hint);
        kind.Property("ground", &Panel::Ground);
        kind.Property("next", &Panel::Next);
        kind.Items(&Panel::Rows);
    }
};
REGISTER_COMPONENT(Panel)

namespace {

class TemplateTest : public testing::Test {
protected:
    void SetUp() override {
        DevLog::Observer = [this](DevLog::Level, std::string_view text) { m_warnings.emplace_back(text); };
    }
    void TearDown() override {
        SceneFrame::Quit();
        DevLog::Observer = nullptr;
    }
    void Write(const std::string& path, const std::string& text) {
        std::filesystem::create_directories((m_folder / path).parent_path());
        std::ofstream(m_folder / path) << text;
    }

    const TemporaryFolder m_folder;
    std::vector<std::string> m_warnings;
};

TEST_F(TemplateTest, ControlsStylesAndIncludesArePutTogether) {
    Write("styles.xml", R"(<Styles><Color name="app" value="#4B5A64"/>
                           <Style name="dark" ground="app" hint="style"/></Styles>)");
    Write("Prefabs/GUI/Controls/Field.xml", R"(<Panel style="dark" hint="own">
                           <Panel name="Title" de="$de" hint="$missing" ground="$ink=app"/></Panel>)");
    Write("Inner.xml", R"(<Object name="Inner"><Object name="Core"/></Object>)");
    Write("Screen.xml", R"(<Object at="1 2 3">
        <Field name="First" de="Höhe" next="../Second"><Item name="a" size="2 3"/><Object name="More"/></Field>
        <Field name="Second" hint="use" ink="#000000"/>
        <Include template="Inner" name="Renamed" active="false"/>
    </Object>)");
    Assets::Open(m_folder);
    const Ref<Object> screen = Scene::Create(*Load<Template>("screen"));
    EXPECT_EQ(m_warnings, std::vector<std::string>());
    EXPECT_EQ(screen->Position(), vec3(1, 2, 3));
    const Ref<Panel> first = screen->Find<Panel>("First"), second = screen->Find<Panel>("Second");
    EXPECT_EQ(first->Next, second);
    EXPECT_EQ(first->Ground, Colour::Of(0x4B5A64));
    EXPECT_EQ(first->Hint, "own");
    EXPECT_EQ(first->Find<Panel>("Title")->De, "Höhe");
    EXPECT_EQ(first->De, "");  // $de passes the attribute on to the title
    ASSERT_EQ(first->Rows.size(), 1u);
    EXPECT_EQ(first->Rows[0].Size, vec2(2, 3));
    EXPECT_EQ(second->Hint, "use");
    EXPECT_EQ(first->Find<Panel>("Title")->Ground, Colour::Of(0x4B5A64));  // $ink has a default
    EXPECT_EQ(second->Find<Panel>("Title")->Ground, Colour::Of(0));
    EXPECT_FALSE(screen->Find("Renamed")->Active);
    EXPECT_TRUE(screen->Find("Renamed/Core"));
}

TEST_F(TemplateTest, FaultsAreReportedWithFileAndLineAndIgnored) {
    Write("Bad.xml",
          "<Object>\n<Unknown/>\n<Panel rows='3'/>\n<Panel next='../Nobody'/>\n<Include template='none'/>\n"
          "<Image colour='app' anchor='topleft'/></Object>");
    Write("Broken.xml", "<Object>\n<Panel></Object>");
    Write("Endless.xml", "<Object><Include template='Endless'/></Object>");
    Write("styles.xml", "<Styles>\n<Style name='dark'></Styles>");
    Write("Styled.xml", "<Object>\n<Panel style='dark' active='no'/></Object>");
    Assets::Open(m_folder);
    EXPECT_TRUE(Scene::Create(*Load<Template>("Styled")));
    EXPECT_TRUE(Scene::Create(*Load<Template>("Bad")));
    EXPECT_FALSE(Load<Template>("Broken"));
    EXPECT_FALSE(Load<Template>("Endless"));
    const std::vector<std::string> expected = {"styles.xml:2", "Styled.xml:2", "Styled.xml:2", "Bad.xml:2",
                                               "Bad.xml:3",    "Bad.xml:5",    "Image has no", "Bad.xml:4",
                                               "Bad.xml:6",    "Broken.xml:2", "none",         "contains itself"};
    ASSERT_GE(m_warnings.size(), expected.size());
    for (std::size_t i = 0; i < expected.size(); ++i)
        EXPECT_NE(m_warnings[i].find(expected[i]), std::string::npos) << m_warnings[i];
}

}
