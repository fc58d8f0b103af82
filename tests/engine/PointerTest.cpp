#include "UiApp.h"
#include "engine/input/Gesture.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Ui.h"
#include "engine/world/Camera.h"
#include "engine/world/Collider.h"

namespace {

std::string g_log;
void Note(const char* event, const Component& component, vec2 movement = vec2(0)) {
    g_log += (g_log.empty() ? "" : ", ") + std::string(event) + " " + component.Name();
    if (movement != vec2(0)) g_log += " " + std::to_string(int(movement.x)) + " " + std::to_string(int(movement.y));
}
std::string Log() { return std::exchange(g_log, {}); }

}

class TapWitness : public Component {
public:
    std::function<void()> WhenPressed;
    void OnPress(const Pointer&) override {
        Note("press", *this);
        if (WhenPressed) WhenPressed();
    }
    void OnRelease(const Pointer&) override { Note("release", *this); }
    void OnTap(const Pointer&) override { Note("tap", *this); }
    void OnSelect() override { Note("select", *this); }
    void OnDeselect() override { Note("deselect", *this); }
};
REGISTER_COMPONENT(TapWitness)

class DragWitness : public Component {
public:
    void OnDragBegin(const Pointer& pointer) override { Note("begin", *this, pointer.Movement); }
    void OnDrag(const Pointer& pointer) override { Note("drag", *this, pointer.Movement); }
    void OnDragEnd(const Pointer&) override { Note("end", *this); }
};
REGISTER_COMPONENT(DragWitness)

class RoundWitness : public Component {
public:
    bool Hits(vec2 pixel) const override { return glm::distance(pixel, vec2(Host().Position())) < 50; }
};
REGISTER_COMPONENT(RoundWitness)

namespace {

class PointerTest : public UiApp {
protected:
    // On the left a draggable list, 100 pixels wide, with a button in its upper half. On the right another button.
    void SetUp() override {
        UiApp::SetUp();
        m_canvas = Show(R"(
            <Image name="List" anchor="fill-left" size="100 0" components="DragWitness">
                <Selectable name="Button" anchor="fill-top" size="0 50" components="TapWitness">
                    <Image name="Face" anchor="fill"/>
                </Selectable>
            </Image>
            <Selectable name="Other" anchor="right" size="80 80" components="TapWitness"/>)");
        Input::DragThreshold = 10;
        Log();
    }
    Ref<Object> m_canvas;
};

TEST_F(PointerTest, ATapSelectsThenPressesThenReleases) {
    Press(At(20, 20));
    EXPECT_EQ(Log(), "select Button, press Button");
    Move(At(25, 20));
    Release();
    EXPECT_EQ(Log(), "release Button, tap Button");
    EXPECT_EQ(Ui::ObjectUnder(0)->Name, "Face");  // still set in the frame of the release
    m_app.Step();
    EXPECT_FALSE(Ui::ObjectUnder(0));
    EXPECT_EQ(Ui::Selected()->Name, "Button");

    Press(At(150, 50));
    EXPECT_EQ(Log(), "deselect Button, select Other, press Other");
    Move(At(150, 5));  // off the button, where nothing can be dragged
    Release();
    EXPECT_EQ(Log(), "release Other");

    Press(At(50, 80));  // the list is no control, so nothing is selected
    EXPECT_EQ(Log(), "deselect Other");
    EXPECT_FALSE(Ui::Selected());
}

TEST_F(PointerTest, TurningTheDeviceCancelsATap) {
    Press(At(20, 20));
    Log();
    m_app.Resize(100, 200);
    m_app.Step();
    Release();
    EXPECT_EQ(Log(), "release Button");
}

TEST_F(PointerTest, ATapMaySlipSlightlyOffItsControl) {
    const struct {
        vec2 to;
        bool taps;
    } CASES[] = {{{114, 50}, true}, {{109, 50}, false}};
    for (const auto& [to, taps] : CASES) {
        m_app.Step(20);
        Press(At(121, 50));
        Log();
        Move(At(to.x, to.y));
        Release();
        EXPECT_EQ(Log(), taps ? "release Other, tap Other" : "release Other") << to.x;
    }
}

TEST_F(PointerTest, ADragReleasesTheButtonAndReportsTheWholeDistance) {
    Press(At(20, 20));
    Move(At(26, 20));
    Log();
    Move(At(32, 20));
    EXPECT_EQ(Log(), "release Button, begin List 12 0, drag List 12 0");
    Press(At(30, 70), 1);  // a second finger cannot take over the drag
    Move(At(60, 70), 1);
    Release(1);
    EXPECT_EQ(Log(), "deselect Button");
    m_canvas->Find("List")->SetParent(m_canvas->Find("Other"), Keep::World);
    Move(At(190, 25));  // far outside the list
    EXPECT_EQ(Log(), "drag List 158 -5");
    Release();
    EXPECT_EQ(Log(), "end List");
}

TEST_F(PointerTest, HidingAPressedControlReleasesItAtOnce) {
    const Ref<Object> list = m_canvas->Find("List"), button = list->Find("Button");
    struct Case {
        const char* name;
        std::function<void()> hide;
    };
    const Case cases[] = {
        {"hidden", [&] { list->Active = false; }},
        {"switched off", [&] { button->Get<TapWitness>()->Enabled = false; }},
        {"destroyed", [&] { DestroyNow(button); }},
    };
    for (const Case& c : cases) {
        Press(At(20, 20));
        Log();
        c.hide();
        EXPECT_EQ(Log(), "release Button") << c.name;
        Release();
        EXPECT_EQ(Log(), "") << c.name;
        list->Active = true;
        if (button) button->Get<TapWitness>()->Enabled = true;
        m_app.Step();
        Log();
    }
    Press(At(20, 80));
    Move(At(50, 80));
    Log();
    list->Active = false;
    EXPECT_EQ(Log(), "end List");
    list->Active = true;
    Move(At(80, 80));
    Release();
    EXPECT_EQ(Log(), "");
}

TEST_F(PointerTest, APressMayHideOrDestroyWhatItHits) {
    const Ref<TapWitness> button = m_canvas->Find<TapWitness>("List/Button");
    button->WhenPressed = [&] { DestroyNow(m_canvas->Find("List")); };
    Press(At(20, 20));
    EXPECT_EQ(Log(), "select Button, press Button, release Button");
    Move(At(60, 60));
    Release();
    EXPECT_EQ(Log(), "");
}

TEST_F(PointerTest, TheTopmostVisibleThingIsHit) {
    struct Case {
        const char* front;  // covers the image "Back"
        const char* hit;
    };
    const Case cases[] = {
        {"<Image name='Front' anchor='fill' color='#FFFFFF00'/>", "Front"},
        {"<Image name='Front' anchor='fill' touch='false'/>", "Back"},
        {"<Image name='Front' anchor='fill' active='false'/>", "Back"},
        {"<Rect name='Front' anchor='fill'/>", "Back"},
        {"<Rect name='Front' anchor='fill' components='Outline'/>", "Back"},
        {"<Selectable name='Front' anchor='fill'/>", "Front"},
        {"<Button name='Front' anchor='fill' Image.enabled='false'/>", "Front"},
        {"<Button name='Front' anchor='fill' touch='false'/>", "Back"},
        {"<Rect name='Front' size='50 50' clip='true'><Image anchor='fill' size='200 200'/></Rect>", "Back"},
        {"<Rect name='Front' size='50 50'><Image name='Wide' size='200 100'/></Rect>", "Wide"},
        {"<Image name='Front' anchor='fill' components='RoundWitness'/>", "Back"},
        {"<Image name='Front' size='180 20' turn='45'/>", "Back"},  // only its box before the turn would be hit
        {"<Canvas name='Front' anchor='fill' order='-1'><Image name='Inner' anchor='fill'/></Canvas>", "Inner"},
        {"<Canvas name='Front' anchor='fill' enabled='false'><Image anchor='fill'/></Canvas>", "Back"},
    };
    for (const Case& c : cases) {
        const Ref<Object> canvas = Show("<Image name='Back' anchor='fill'/>" + std::string(c.front), "order='2'");
        Press(At(180, 50));
        ASSERT_TRUE(Ui::ObjectUnder(0)) << c.front;
        EXPECT_EQ(Ui::ObjectUnder(0)->Name, c.hit) << c.front;
        Release();
        Destroy(canvas);
    }
}

TEST_F(PointerTest, TheWorldIsHitWhereNoInterfaceIs) {
    const Ref<Object> eye = Scene::New("Eye"), wall = Scene::New("Wall");
    eye->Tag = "MainCamera";
    eye->Add<Camera>();
    wall->SetPosition({0, 0, 5});
    wall->Add<BoxCollider>();
    wall->Add<TapWitness>();
    Destroy(m_canvas->Find("List"));
    Press(At(100, 50));
    EXPECT_FALSE(Ui::ObjectUnder(0));
    Release();
    EXPECT_EQ(Log(), "press Wall, release Wall, tap Wall");
    m_canvas->Find<Rect>("Other")->Size = {200, 80};
    m_app.Step(20);
    Press(At(100, 50));
    EXPECT_EQ(Log(), "select Other, press Other");
}

TEST_F(PointerTest, ADoubleClickCountsOnceUnlessItsControlCountsEveryTap) {
    const struct {
        int frames;         // from the first click to the second
        float beside;       // pixels from the first click to the second
        bool every, comes;  // "Other" counts each tap; "Answer" appears in front of it
        const char* taps;
    } CASES[] = {{1, 0, false, false, "O"}, {20, 0, false, false, "OO"}, {1, 12, false, false, "OO"},
                 {1, 0, true, false, "OO"}, {1, 0, true, true, "O"},     {20, 0, true, true, "OA"}};
    for (const auto& [frames, beside, every, comes, taps] : CASES) {
        m_app.Step(20);
        Log();
        m_canvas->Find<Selectable>("Other")->EveryTap = every;
        m_app.Tap(At(160, 50));
        const Ref<Object> above =
            Show("<Selectable name='Answer' anchor='fill' components='TapWitness' every-tap='true'/>", "order='2'");
        above->Active = comes;
        m_app.Step(frames);
        m_app.Tap(At(160 + beside, 50));
        const std::string log = Log();
        std::string tapped;
        for (auto at = log.find("tap "); at != log.npos; at = log.find("tap ", at + 1)) tapped += log[at + 4];
        EXPECT_EQ(tapped, taps) << frames << ' ' << beside << every << comes;
        Destroy(above);
    }
}

TEST_F(PointerTest, AFingerThatRestsWhileAnotherTapsOrDragsOnlyHoldsTheDevice) {
    for (const int first : {0, 1}) {
        m_app.Step(20);
        Press(At(20, 20), 0);
        Press(At(160, 50), 1);
        Log();
        Release(first);
        Release(1 - first);
        const std::string log = Log();
        EXPECT_TRUE(log.ends_with("tap Other") || first == 1);
        EXPECT_EQ(log.find("tap Button") != std::string::npos, first == 0);
    }
    for (const bool drags : {true, false}) {  // the other finger drags, or takes part in a gesture
        m_app.Step(20);
        Press(At(160, 50), 0);
        Press(At(50, 80), 1);
        drags ? Move(At(70, 80), 1) : Ui::EndPress(1);
        Release(1);
        Log();
        Release(0);
        EXPECT_EQ(Log(), "release Other");
    }
}

}
