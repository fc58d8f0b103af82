#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/DevLog.h"
#include "engine/resources/Font.h"
#include "engine/resources/Load.h"
#include "engine/resources/Material.h"
#include "engine/resources/Palette.h"
#include "engine/resources/Sprite.h"
#include "engine/resources/Svg.h"
#include "engine/resources/XmlFile.h"
#include "support/TemporaryFolder.h"

namespace fs = std::filesystem;

namespace {

const Colour RED{1, 0, 0}, GREEN{0, 1, 0}, BLUE{0, 0, 1}, WHITE{};

// Fixture with a folder of assets. Records the warnings that loading from it gives.
class Resources : public testing::Test {
protected:
    void SetUp() override {
        DevLog::Observer = [this](DevLog::Level, std::string_view text) { Warnings.emplace_back(text); };
    }
    void TearDown() override { DevLog::Observer = nullptr; }
    void Write(const std::string& name, const std::string& text) {
        fs::create_directories((m_folder / name).parent_path());
        std::ofstream(m_folder / name, std::ios::binary) << text;
    }
    void Open() { Assets::Open(m_folder); }

    std::vector<std::string> Warnings;

private:
    const TemporaryFolder m_folder;
};

std::string Icon(const std::string& path) { return "<svg viewBox='0 0 4 4'><path " + path + "/></svg>"; }

TEST_F(Resources, AreFoundWithoutExtensionInAnyCaseAndLoadedOnce) {
    Write("Icons/House.svg", Icon("d='M0,0h4v4h-4z'"));
    Write("Sprites/Bar.png", Picture(6, 4, RED).EncodePng());
    Write("sprites.xml", "<Sprites><Sprite path='Sprites/bar' border='1 2 1 2'/></Sprites>");
    Open();
    const auto house = Load<Svg>("house");
    ASSERT_TRUE(house);
    EXPECT_EQ(house, Load<Svg>("icons/HOUSE"));
    EXPECT_EQ(Load<Sprite>("bar")->Border, vec4(1, 2, 1, 2));
    // An icon can also be loaded as a sprite. Its texture is larger than the icon, so that it stays sharp.
    EXPECT_EQ(Load<Sprite>("House")->Part.Size, vec2(12));
    EXPECT_EQ(Load<Sprite>("House")->Vector, house);
    EXPECT_EQ(Warnings, std::vector<std::string>());
}

TEST_F(Resources, MissingOrDamagedOnesCauseOneWarning) {
    Write("Photo.jpg", "\xFF\xD8\xFF\xE0 and no more");
    Write("Icons/Boundless.svg", "<svg/>");
    Write("Icons/Torn.svg", "<svg viewBox='0 0 4 4'>\n<path");
    Open();
    const struct {
        std::function<bool()> load;
        const char* says;
    } CASES[] = {
        {[] { return bool(Load<Sprite>("nowhere")); }, "nowhere"},
        {[] { return bool(Load<Texture>("Photo")); }, "Photo.jpg"},
        {[] { return bool(Load<Svg>("Boundless")); }, "Boundless"},
        {[] { return bool(Load<Svg>("Torn")); }, "Torn.svg:2"},
        {[] { return bool(Load<Material>("glass")); }, "materials"},
    };
    for (const auto& [load, says] : CASES) {
        Warnings.clear();
        EXPECT_FALSE(load());
        ASSERT_FALSE(Warnings.empty()) << says;
        std::string all;
        for (const auto& warning : Warnings) all += warning + "\n";
        EXPECT_NE(all.find(says), std::string::npos) << all;
        Warnings.clear();
        EXPECT_FALSE(load());
        EXPECT_TRUE(Warnings.empty()) << Warnings[0];
    }
}

TEST_F(Resources, MaterialsKeepTheirValidAttributes) {
    Write("materials.xml",
          "<Materials>\n"
          "<Material path='Materials/Glass' look='diffuse-transparent' color='#FF000080' tiling='2' order='3'/>\n"
          "<Material path='Materials/Odd' look='shiny' gloss='1' color='#00FF00'/>\n"
          "</Materials>");
    Open();
    const auto glass = Load<Material>("materials/glass");
    EXPECT_EQ(glass->Name, "Glass");
    EXPECT_EQ(glass->Look, Finish::DiffuseTransparent);
    EXPECT_EQ(glass->Tiling, vec2(2));
    EXPECT_EQ(glass->Order, 3);

    Material own(*glass);
    const unsigned before = Scene::WorldChanges();
    own.Color = own.Color;
    EXPECT_EQ(Scene::WorldChanges(), before);
    own.Color = BLUE;
    EXPECT_NE(Scene::WorldChanges(), before);
    EXPECT_EQ(own.Name, "Glass");
    EXPECT_EQ(glass->Color, Colour::Of(0xFF0000, 128 / 255.0f));

    EXPECT_TRUE(Warnings.empty());
    EXPECT_EQ(Load<Material>("Materials/Odd")->Color, GREEN);
    ASSERT_EQ(Warnings.size(), 2u);
    EXPECT_EQ(Warnings[1], "materials.xml:3: a material has no 'gloss'");
}

TEST_F(Resources, ColoursHaveOneNameForMaterialsAndCode) {
    Write("styles.xml", "<Styles><Color name='focus' value='#00FF00'/></Styles>");
    Write("materials.xml", "<Materials><Material path='glass' opacity='0.5' color='focus'/></Materials>");
    Open();
    EXPECT_EQ(Load<Material>("glass")->Color, GREEN.WithAlpha(0.5f));
    EXPECT_EQ(Colour(Palette<"focus">), GREEN);
    EXPECT_EQ(Warnings, std::vector<std::string>());
}

TEST_F(Resources, MissingFontIsReplaced) {
    Write("fonts.xml", "<Fonts><Font path='Fonts/Fine' file='/nowhere/Fine.ttf'/></Fonts>");
    Open();
    const auto font = Load<Font>("Fine");
    ASSERT_TRUE(font);
    EXPECT_EQ(Warnings.size(), 1u);
    const auto letter = font->Draw(font->Glyph('g'), 40);
    EXPECT_LT(letter.Offset.y, 0);  // below the base line
    EXPECT_GT(letter.Offset.y + letter.Image.Height(), 10);
    EXPECT_EQ(font->Glyph(0xE000), 0u);
    EXPECT_FALSE(font->Draw(0, 40).Image.Empty());
}

// Loads the app's own assets: every SVG and PNG file, and every line of materials.xml, sprites.xml and fonts.xml.
TEST_F(Resources, OfTheAppAreAllSound) {
    Assets::Open("assets");
    for (const auto& entry : fs::recursive_directory_iterator("assets")) {
        const std::string path = fs::relative(entry.path(), "assets").replace_extension().generic_string();
        const std::string extension = entry.path().extension();
        if (extension == ".svg") {
            const Picture picture = Load<Svg>(path)->Draw({32, 32});
            bool isSeen = false;
            for (int y = 0; y < picture.Height(); ++y)
                for (int x = 0; x < picture.Width(); ++x) isSeen |= picture.At(x, y).A > 0;
            EXPECT_TRUE(isSeen) << path;
        }
        EXPECT_TRUE(extension != ".png" || Load<Texture>(path)) << path;
    }
    for (const auto line : Load<XmlFile>("materials")->Root())
        EXPECT_TRUE(Load<Material>(line.attribute("path").value()));
    for (const auto line : Load<XmlFile>("sprites")->Root()) EXPECT_TRUE(Load<Sprite>(line.attribute("path").value()));
    for (const auto line : Load<XmlFile>("fonts")->Root()) EXPECT_TRUE(Load<Font>(line.attribute("path").value()));
    EXPECT_EQ(Warnings, std::vector<std::string>());
}

TEST(Svg, DrawsShapesAndLines) {
    const TemporaryFolder folder;
    const fs::path file = folder / "frame.svg";
    for (const char* frame : {"fill='#FF0000' fill-rule='evenodd' d='M0 0H4V3H0ZM1 1H3V2H1Z'",
                              "fill='none' stroke='#FF0000' d='M.5 .5H3.5V2.5H.5Z'"}) {
        std::ofstream(file) << Icon(frame);
        const Picture picture = Svg(file).Draw({8, 8});
        // The expected pixels from the top: a frame around a hole, and two empty rows.
        const char* const ROWS[] = {"########", "########", "##....##", "##....##",
                                    "########", "########", "........", "........"};
        for (int y = 0; y < 8; ++y)
            for (int x = 0; x < 8; ++x)
                EXPECT_EQ(picture.At(x, 7 - y).A, ROWS[y][x] == '#' ? 1 : 0) << frame << " at " << x << ", " << y;
        EXPECT_EQ(picture.At(0, 7), RED);
    }
}

// A JPEG picture with four fields: red and green above, blue and white below.
std::string Photo() {
    Picture picture(64, 32);
    for (int y = 0; y < 32; ++y)
        for (int x = 0; x < 64; ++x) picture.Set(x, y, y >= 16 ? x < 32 ? RED : GREEN : x < 32 ? BLUE : WHITE);
    return picture.EncodeJpeg(100);
}

std::string Fields(const Picture& picture) {
    std::string fields;
    for (const vec2 at : {vec2(.25, .75), vec2(.75, .75), vec2(.25, .25), vec2(.75, .25)}) {
        const Colour c = picture.Sample(at);
        fields += c.R > .5 && c.G > .5 ? 'W' : c.R > .5 ? 'R' : c.G > .5 ? 'G' : 'B';
    }
    return fields;
}

TEST(Picture, StandsUprightHoweverTheCameraWasHeld) {
    const char* const FIELDS[] = {"RGBW", "GRWB", "WBGR", "BWRG", "RBGW", "BRWG", "WGBR", "GWRB"};
    for (const bool little : {true, false})
        for (int orientation = 1; orientation <= 8; ++orientation) {
            std::string exif = little ? std::string("II*\0\x08\0\0\0\x01\0\x12\x01\x03\0\x01\0\0\0?\0\0\0\0\0\0\0", 26)
                                      : std::string("MM\0*\0\0\0\x08\0\x01\x01\x12\0\x03\0\0\0\x01\0?\0\0\0\0\0\0", 26);
            exif[exif.find('?')] = char(orientation);
            std::string photo = Photo();
            photo.insert(2, std::string("\xFF\xE1\0\x22"
                                        "Exif\0\0",
                                        10) +
                                exif);
            Picture picture;
            ASSERT_TRUE(picture.Decode(photo, 32));
            EXPECT_EQ(Fields(picture), FIELDS[orientation - 1]) << orientation;
            EXPECT_EQ(picture.Size(), orientation < 5 ? glm::ivec2(32, 16) : glm::ivec2(16, 32));
            EXPECT_EQ(picture.OriginalSize(), orientation < 5 ? glm::ivec2(64, 32) : glm::ivec2(32, 64));
        }
}

TEST(Picture, FailedDecodeLeavesItAsItWas) {
    const std::string photo = Photo(), png = Picture(9, 9, GREEN).EncodePng();
    std::string huge = photo;
    huge.replace(huge.find("\xFF\xC0") + 5, 4, 4, '\xEA');  // 60138 x 60138
    std::string hidden = huge;
    hidden.insert(hidden.size() - 2, photo, photo.find("\xFF\xC0"), 19);  // a second size, 64 x 32, after the pixels
    for (const std::string& damaged : {std::string(), std::string("GIF89a"), photo.substr(0, photo.size() / 2),
                                       png.substr(0, png.size() / 2), huge, hidden}) {
        Picture picture(2, 1, BLUE);
        EXPECT_FALSE(picture.Decode(damaged));
        EXPECT_EQ(picture.Size(), glm::ivec2(2, 1));
        EXPECT_EQ(picture.At(1, 0), BLUE);
    }
}

TEST(Picture, IsInterpolatedAndScaledDownSmoothly) {
    Picture picture(4, 2);
    for (int x = 0; x < 4; ++x)
        for (int y = 0; y < 2; ++y) picture.Set(x, y, {x * .2f, y * 1.0f, 0, 1});
    const struct {
        vec2 at;
        float red, green;
    } CASES[] = {{{0, 0}, 0, 0}, {{.25, .5}, .2f, 1}, {{.375, .25}, .3f, .5f}, {{1, 1}, .6f, 1}, {{-3, 9}, 0, 1}};
    for (const auto& [at, red, green] : CASES) {
        EXPECT_NEAR(picture.Sample(at).R, red, .001) << at.x;
        EXPECT_NEAR(picture.Sample(at).G, green, .001) << at.x;
    }
    Picture decoded;
    ASSERT_TRUE(decoded.Decode(picture.EncodePng(), 3));  // 4 x 2 becomes 3 x 2
    EXPECT_EQ(decoded.Size(), glm::ivec2(3, 2));
    EXPECT_NEAR(decoded.At(0, 0).R, .05, .003);  // the mean of a whole pixel of 0 and a third of a pixel of 0.2
    EXPECT_NEAR(decoded.At(1, 1).R, .3, .003);
    EXPECT_EQ(decoded.At(2, 1).G, 1);
}

}
