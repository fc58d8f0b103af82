#include <set>

#include "UiScene.h"
#include "engine/ui/Batch.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace {

class PaintTest : public UiScene {
protected:
    static std::size_t Vertices() {
        std::size_t count = 0;
        for (const UiBatch& batch : Ui::Batches()) count += batch.Vertices.size();
        return count;
    }
    static std::vector<int> Versions() {
        std::vector<int> versions;
        for (const UiBatch& batch : Ui::Batches()) versions.push_back(batch.Version);
        return versions;
    }
    static std::vector<std::string> LinesOf(const TextLayout& layout, const std::string& text, float width,
                                            int most = 0) {
        std::vector<std::string> shown;
        for (const auto& line : layout.Lines(width, most)) {
            const int next = line.First + line.Count;
            const int end = next < int(layout.Letters().size()) ? layout.Letters()[next].Byte : line.End;
            shown.push_back(text.substr(line.Begin, std::min(end, line.End) - line.Begin) + (line.IsCut ? "…" : ""));
        }
        return shown;
    }
};

TEST_F(PaintTest, TextIsBrokenAndCutToItsRoom) {
    Show("");
    const auto font = Load<Font>("StandardFont");
    const auto widthOf = [&](const std::string& text) { return TextLayout(text, font).Width(); };
    struct Case {
        std::string text;
        std::string room;  // the available width, given as a text of this width
        int lines;
        std::vector<std::string> shown;
    };
    const Case cases[] = {
        {"Raumhöhe", "Raumhöhe", 1, {"Raumhöhe"}},
        {"eins zwei drei", "eins zwei", 0, {"eins zwei", "drei"}},
        {"eins zwei drei", "eins zwei…", 1, {"eins zwei…"}},
        {"eins zwei drei vier", "eins zwei", 2, {"eins zwei", "drei vier"}},
        {"eins zwei drei vier fünf", "eins zwei", 2, {"eins zwei", "drei vie…"}},
        {"Vor- und Rücklauf", "Rück", 0, {"Vor-", "und", "Rück", "lauf"}},
        {"Nord-Ost", "Nord-O", 0, {"Nord-", "Ost"}},
        {"Heizkörper", "Heizk", 0, {"Heizk", "örper"}},
        {"a\n\nb", "", 0, {"a", "", "b"}},
        {"a\nb", "", 1, {"a…"}},
        {"", "x", 0, {""}},
    };
    for (const Case& c : cases)
        EXPECT_EQ(LinesOf(TextLayout(c.text, font), c.text, widthOf(c.room), c.lines), c.shown) << c.text;
    EXPECT_LT(widthOf("AV"), widthOf("A") + widthOf("V"));  // kerning
    // Glyphs that the font lacks come from another font.
    const TextLayout mixed("a\u2713", font);
    EXPECT_NE(mixed.Letters().at(1).Font, font);
    EXPECT_NE(mixed.Letters().at(1).Glyph, 0u);
}

TEST_F(PaintTest, AnEditedTextIsLaidOutLikeANewOne) {
    Show("");
    const auto font = Load<Font>("StandardFont");
    TextLayout layout("Küche\n\nBad\tgroß\nVor- und Rücklauf", font);
    for (const std::string now : {"Küche\n\nBad\tgroß\nFlur\nVor- und Rücklauf", "Bad\tgroß\nBad\tgroß", ""}) {
        layout = TextLayout(now, font, &layout);
        const TextLayout fresh(now, font);
        const auto whatOf = [](const TextLayout::Letter& letter) {
            return std::tuple(letter.Byte, letter.Glyph, letter.Advance);
        };
        EXPECT_TRUE(std::ranges::equal(layout.Letters(), fresh.Letters(), {}, whatOf, whatOf)) << now;
        EXPECT_EQ(LinesOf(layout, now, 3), LinesOf(fresh, now, 3));
    }
}

TEST_F(PaintTest, BestFitTakesTheLargestSizeThatFits) {
    const auto canvas = Show(R"(<Text name="A" size="200 30" best-fit="10 22" text="Heizung"/>
        <Text name="B" size="100 30" best-fit="10 22" text="Heizkreispumpe" wrap="false"/>
        <Text name="C" size="60 30" best-fit="10 22" text="Heizkreispumpe der Anlage"/>
        <Text name="D" size="20 30" best-fit="10 22" text="Heizkreispumpe" wrap="false"/>)");
    const float line = Load<Font>("StandardFont")->LineHeight();  // at size 1
    const auto sizeOf = [&](const char* name) { return canvas->Find<Text>(name)->Caret(0).Size.y / line; };
    EXPECT_FLOAT_EQ(sizeOf("A"), 22);
    const float width = canvas->Find<Text>("B")->PreferredWidth() / 22;  // at size 1
    EXPECT_FLOAT_EQ(sizeOf("B"), std::floor(100 / width));
    EXPECT_LE(sizeOf("C"), 30 / 2 / line + 0.5f);
    EXPECT_FLOAT_EQ(sizeOf("D"), 10);
}

TEST_F(PaintTest, CaretsStandBetweenLetters) {
    const auto text =
        Show("<Text anchor='fill' align='top-left' text='Höhe unten' wrap='false'/>")->Child(0)->Get<Text>();
    for (const int byte : {0, 1, 3, 5, 11}) EXPECT_EQ(text->ByteAt(text->Caret(byte).Centre() + vec2(0.1f, 0)), byte);
    EXPECT_LT(text->Caret(1).Low.x, text->Caret(3).Low.x);
    EXPECT_EQ(text->ByteAt({1000, 0}), 11);
}

TEST_F(PaintTest, SlicedSpritesKeepTheirBorder) {
    const auto image = Show("<Image size='100 50'/>")->Child(0)->Get<Image>();
    auto sprite = std::make_shared<Sprite>(std::make_shared<Texture>(Picture(30, 30, Colour())));
    sprite->Border = {10, 5, 10, 5};
    sprite->UnitsPer100Pixels = 200;
    image->Sprite = sprite;
    std::set<float> across, up;
    for (const UiVertex& vertex : Ui::Batches().at(0).Vertices) {
        across.insert(vertex.Position.x);
        up.insert(vertex.Position.y);
    }
    EXPECT_EQ(across, (std::set<float>{50, 70, 130, 150}));
    EXPECT_EQ(up, (std::set<float>{25, 35, 65, 75}));
}

TEST_F(PaintTest, HigherCanvasesLieOnTopAndOutlinesOverChildren) {
    Show("<Image anchor='fill' color='#010000'/>", "order='1'");
    Show(
        "<Image anchor='fill' color='#020000' Outline.top='true' Outline.color='#040000'>"
        "<Image anchor='fill' color='#030000'/></Image>");
    std::vector<int> reds;
    for (const UiBatch& batch : Ui::Batches())
        for (std::size_t i = 0; i < batch.Vertices.size(); i += 4) reds.push_back(batch.Vertices[i].Colour & 255);
    EXPECT_EQ(reds, (std::vector{2, 3, 4, 1}));
}

TEST_F(PaintTest, OnlyVisibleObjectsArePaintedAndOnlyChangedOnesAgain) {
    // One letter only: two letters may be on different pages of the glyph atlas, depending on earlier tests.
    const auto canvas = Show(R"(<Image name="A" anchor="left" size="20 20"/>
        <Rect name="Panel" opacity="0.5"><Text name="Label" text="aaa" size="100 30"/></Rect>
        <Rect name="Window" size="50 50" clip="true"><Image name="In" size="10 10"/><Image name="Out" size="10 10" at="100 0"/></Rect>)");
    EXPECT_EQ(Ui::Batches().size(), 1);  // glyphs and plain colours share an atlas page; no clip rectangle is needed
    EXPECT_EQ(Vertices(), 4 + 3 * 4 + 4);
    EXPECT_EQ(Ui::Batches()[0].Vertices[4].Colour >> 24, 128);
    const auto before = Versions();
    EXPECT_EQ(Versions(), before);

    canvas->Find<Text>("Panel/Label")->Text = "aa";
    EXPECT_NE(Versions(), before);
    EXPECT_EQ(Vertices(), 4 + 2 * 4 + 4);
    canvas->Find("Panel")->Active = false;
    EXPECT_EQ(Vertices(), 4 + 4);
    canvas->Find<Rect>("Window/Out")->At = {22, 0};  // half outside, which takes a batch with a clip rectangle
    ASSERT_EQ(Ui::Batches().size(), 2);
    EXPECT_EQ(Ui::Batches()[1].Clip, (Area{{75, 25}, {50, 50}}));
    canvas->Find<Image>("A")->Enabled = false;
    canvas->Find<Image>("Window/In")->Color = Colour(1, 1, 1, 0);
    EXPECT_EQ(Vertices(), 4);
}

TEST_F(PaintTest, ALongTextIsDrawnInOneCallAPage) {
    std::string text;
    for (int i = 0; i < 300; ++i) text += char('A' + i * 7 % 26), text += char('a' + i * 11 % 26);
    Show("<Text anchor='fill' font-size='100' cut='false' text='" + text + "'/>");
    std::set<const Texture*> pages;
    for (const UiBatch& batch : Ui::Batches()) pages.insert(batch.Texture.get());
    EXPECT_GT(pages.size(), 1u);
    EXPECT_EQ(Ui::Batches().size(), pages.size());
}

TEST_F(PaintTest, AHiddenImageReleasesItsTexture) {
    const auto image = Show("<Image size='30 30'/>")->Child(0)->Get<Image>();
    image->Sprite = std::make_shared<Sprite>(std::make_shared<Texture>(Picture(780, 520, Colour())));
    const std::weak_ptr<Texture> picture = Ui::Batches().at(0).Texture;
    image->Host().Active = false;
    image->Sprite = nullptr;
    Ui::Batches();
    EXPECT_TRUE(picture.expired());
}

TEST_F(PaintTest, AGrowingPictureIsDrawnInFewSizesAndKeepsNone) {
    std::filesystem::create_directory(m_folder / "Icons");
    std::ofstream(m_folder / "Icons/tile.svg") << R"(<svg viewBox="0 0 8 8"><path d="M0,0h8v8h-8z"/></svg>)";
    const auto rect = Show("<Icon icon='tile'/>")->Child(0)->Get<Rect>();
    std::vector<std::weak_ptr<Texture>> drawn;
    for (int size = 260; size < 1500; size += 10) {
        rect->Size = vec2(size);
        const std::shared_ptr<Texture> shown = Ui::Batches().at(0).Texture;
        if (drawn.empty() || drawn.back().lock() != shown) drawn.push_back(shown);
    }
    EXPECT_EQ(drawn.size(), 2);
    rect->Size = vec2(0);
    for (int frame = 0; frame < 2; ++frame) Ui::Batches();
    for (const auto& picture : drawn) EXPECT_TRUE(picture.expired());
}

}
