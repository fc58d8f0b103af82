#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/DevLog.h"
#include "engine/scene/Scene.h"

namespace {

std::vector<std::string> g_calls;
void Note(const std::string& call) { g_calls.push_back(call); }
std::string Calls() {
    std::string all;
    for (const auto& call : std::exchange(g_calls, {})) all += (all.empty() ? "" : " ") + call;
    return all;
}

}

class Witness : public Component {
public:
    Property<float> Size{*this, &Witness::Changed, 1};
    Ref<Witness> Partner;
    Event<> OnClick;
    void Changed() { Note("changed"); }
    void Reset() { Note("reset:" + Name()); }
    void OnCreate() override { Note("create:" + Name()); }
    void OnStart() override { Note("start:" + Name()); }
    void OnActivate() override { Note("on:" + Name()); }
    void OnDeactivate() override { Note("off:" + Name()); }
    void OnDestroy() override { Note("destroy:" + Name()); }
    void OnFrame() override { Note("frame:" + Name()); }

    static void Describe(Kind& kind) {
        kind.Property("size", &Witness::Size);
        kind.Property("partner", &Witness::Partner);
        kind.Property("on-click", &Witness::OnClick);
        kind.Method("Reset", &Witness::Reset);
    }
};
REGISTER_COMPONENT(Witness)

namespace {

// A small tree: Root > (First, Second), each with a Witness.
Template Tree() {
    const Kind* kind = Kind::Named("Witness");
    auto part = [&](std::string name) {
        Template t;
        t.Name = std::move(name);
        t.Components = {kind};
        return t;
    };
    Template root = part("Root");
    root.Children = {part("First"), part("Second")};
    root.Children[0].Settings = {{kind, kind->Find("partner"), "../Second", ""},
                                 {kind, kind->Find("on-click"), "Witness.Reset", ""}};
    return root;
}

void Step() {
    Clock::Advance(1.0 / 30);
    SceneFrame::StartPending();
    while (Clock::NextFixedStep()) {
        SceneFrame::FixedStep();
        SceneFrame::Routines(WaitKind::FixedStep);
    }
    SceneFrame::StartPending();
    SceneFrame::Frame();
    SceneFrame::Routines(WaitKind::Frame);
    SceneFrame::LateFrame();
    SceneFrame::FreeDestroyed();
    SceneFrame::Routines(WaitKind::EndOfFrame);
}

class SceneTest : public testing::Test {
protected:
    void SetUp() override { g_calls.clear(); }
    void TearDown() override { SceneFrame::Quit(); }
};

TEST_F(SceneTest, ComponentsAreCalledInOrder) {
    Ref<Object> hidden = Scene::New("Hidden");
    hidden->Active = false;
    Ref<Object> root = Scene::Create(Tree(), hidden);
    EXPECT_EQ(Calls(), "create:First create:Second create:Root");
    Step();
    hidden->Active = true;
    EXPECT_EQ(Calls(), "on:Root on:First on:Second");
    root->Find<Witness>("Second")->Enabled = false;
    Step();
    EXPECT_EQ(Calls(), "off:Second start:Root start:First frame:Root frame:First");
    Ref<Object> first = root->Find("First");
    Destroy(first);
    EXPECT_EQ(Calls(), "off:First destroy:First");
    EXPECT_FALSE(root->TryFind("First"));
    EXPECT_EQ(first->Name, "First");  // readable until the frame ends
    Step();
    EXPECT_FALSE(first);
    Ref<Object> second = root->Find("Second");
    DestroyNow(second);
    EXPECT_FALSE(second);
}

class Ender : public Component {
public:
    std::function<void(Ender&)> WhenStopped, WhenDestroyed;
    static inline std::string Ends;
    void OnDeactivate() override {
        Ends += "off ";
        if (WhenStopped) WhenStopped(*this);
    }
    void OnDestroy() override {
        Ends += "destroyed ";
        if (WhenDestroyed) WhenDestroyed(*this);
    }
};

class Passing : public Component {
public:
    void OnCreate() override { Destroy(Ref<Component>(this)); }
};

TEST_F(SceneTest, AComponentThatDestroysItselfDoesNotSkipOthers) {
    Template t;
    t.Name = "Object";
    t.Components = {&KindOf<Passing>(), Kind::Named("Witness")};
    const Ref<Object> object = Scene::Create(t);
    Step();
    EXPECT_EQ(Calls(), "create:Object on:Object start:Object frame:Object");
    EXPECT_FALSE(object->Get<Passing>());
}

class Grower : public Component {
public:
    void OnChildren() override {
        for (int i = 0; i < 8; ++i) Host().Add<Witness>();
    }
};

TEST_F(SceneTest, AComponentMayAddOthersWhenItsChildrenChange) {
    const Ref<Object> object = Scene::New("Object");
    object->Add<Grower>();
    object->Add<Grower>();
    Scene::New("Child")->SetParent(object, Keep::Local);
    EXPECT_EQ(object->AllBelow<Witness>().size(), 16u);
}

// While a component is being destroyed, it may destroy itself, its parent or its children again, and add to them.
TEST_F(SceneTest, DestroyingIsHarmlessInsideOfItself) {
    const std::function<void(Ender&)> cases[] = {
        [](Ender& ender) { Destroy(Ref<Component>(&ender)); },
        [](Ender& ender) { Destroy(ender.Host()); },
        [](Ender& ender) { DestroyNow(ender.Host().Parent()); },
        [](Ender& ender) { Destroy(ender.Find("Child")); },
        [](Ender& ender) {
            ender.Find("Child")->Add<Witness>();
            Scene::New("Late")->SetParent(ender.Find("Child"), Keep::Local);
            ender.Find("Child/Late")->Add<Witness>();
        },
    };
    for (const bool asItStops : {true, false})
        for (const auto& act : cases) {
            const Ref<Object> parent = Scene::New("Parent"), object = Scene::New("Object"), child = Scene::New("Child");
            object->SetParent(parent, Keep::Local);
            child->SetParent(object, Keep::Local);
            const Ref<Ender> ender = object->Add<Ender>();
            (asItStops ? ender->WhenStopped : ender->WhenDestroyed) = act;
            Destroy(object);
            EXPECT_EQ(std::exchange(Ender::Ends, ""), "off destroyed ");
            Calls();
            Step();
            EXPECT_EQ(Calls(), "");
            EXPECT_FALSE(object || child);
        }
}

TEST_F(SceneTest, ChildrenAddedToADestroyedObjectAreDestroyed) {
    const Ref<Object> parent = Scene::New("Parent"), child = Scene::New("Child");
    child->Add<Witness>();
    Destroy(parent);
    Calls();
    child->SetParent(parent, Keep::World);
    const Ref<Object> made = Scene::Create(Tree(), parent);
    EXPECT_EQ(Calls(),
              "off:Child destroy:Child create:First create:Second create:Root destroy:First destroy:Second "
              "destroy:Root");
    Step();
    EXPECT_FALSE(child || made);
}

TEST_F(SceneTest, PartsAreFoundOrNamedAsMissing) {
    const auto part = [](std::string name, std::vector<Template> children = {}) {
        return Template{.Name = std::move(name), .Children = std::move(children)};
    };
    const Template row = part("Row", {part("Title")});
    const Ref<Object> view = Scene::Create(part(
        "View", {part("Panel", {row, part("Row2", {part("Title")}), part("Save", {part("Icon")})}), part("Icon")}));
    EXPECT_EQ(view->Find("Save"), view->Find("Panel/Save"));
    EXPECT_EQ(view->Find("Row2/Title"), view->Find("Panel/Row2/Title"));
    EXPECT_EQ(view->Find("Icon")->Parent(), view);  // the nearest object of this name
    const std::pair<const char*, const char*> MISSING[] = {
        {"Panel/Close", "View has no Panel/Close (Witness)"},
        {"Save", "View has no Save (Witness)"},
        {"Title", "View has more than one Title (Witness)"},
    };
    for (const auto& [path, error] : MISSING) {
        EXPECT_FALSE(view->TryFind<Witness>(path));
        try {
            view->Find<Witness>(path);
            ADD_FAILURE() << path;
        } catch (const std::logic_error& thrown) {
            EXPECT_STREQ(thrown.what(), error);
        }
    }
}

// Adds a component to a child that has none.
class Giver : public Component {
public:
    void OnCreate() override { Find("First")->Add<Witness>(); }
};

TEST_F(SceneTest, AComponentAddedByAParentIsStarted) {
    Template tree, child;
    child.Name = "First";
    tree.Name = "Root";
    tree.Components = {&KindOf<Giver>()};
    tree.Children = {child};
    Scene::Create(tree);
    Step();
    EXPECT_EQ(Calls(), "create:First on:First start:First frame:First");
}

TEST_F(SceneTest, TemplatesPointToPartsAndBindEvents) {
    const Ref<Object> root = Scene::Create(Tree());
    const Ref<Witness> first = root->Find<Witness>("First");
    EXPECT_EQ(first->Partner, root->Find<Witness>("Second"));
    Calls();
    first->OnClick.Raise();
    EXPECT_EQ(Calls(), "reset:First");
}

TEST_F(SceneTest, PlacesFollowTheirParents) {
    Ref<Object> parent = Scene::New("Parent"), child = Scene::New("Child");
    child->SetPosition({1, 0, 0});
    parent->SetPosition({10, 0, 0});
    parent->SetAngles({0, 90, 0});
    child->SetParent(parent, Keep::World);
    EXPECT_LT(glm::distance(child->Position(), vec3(1, 0, 0)), 1e-5f);
    child->SetLocalPosition({0, 0, 2});
    EXPECT_LT(glm::distance(child->Position(), vec3(12, 0, 0)), 1e-5f);  // forward is +x after the turn
    child->SetRotation(RotationTowards({0, -1, 0}));
    EXPECT_LT(glm::distance(child->Forward(), vec3(0, -1, 0)), 1e-5f);
    for (const vec3 angles : {vec3(30, 200, 0), vec3(350, 10, 45), vec3(0, 0, 90)}) {
        child->SetAngles(angles);
        EXPECT_LT(glm::distance(child->Angles(), angles), 1e-2f);
    }
    parent->SetLocalScale({0, 0, 0});
    child->SetPosition({3, 3, 3});
    EXPECT_EQ(child->LocalPosition(), vec3(0));
}

struct Guard {
    ~Guard() { Note("released"); }
};

class Worker : public Component {
public:
    Routine Part(int n) {
        Note("part" + std::to_string(n));
        co_await NextFrame{};
        if (n > 1) throw std::runtime_error("too many");
    }
    Routine Work() {
        Guard guard;
        co_await Part(1);
        try {
            co_await Part(2);
        } catch (const std::exception& error) {
            Note(error.what());
        }
        co_await Seconds{0.5};
        Note("late");
    }
    Routine Follow(RoutineHandle other) {
        co_await other;
        Note("follows");
    }
    Routine WaitFor(std::function<bool()> condition) { co_await Until{condition}; }
    Routine DestroySelf() {
        Destroy(Host());
        Note("goes on");
        co_await NextFrame{};
        Note("never");
    }
};

// Starts its routine in OnFrame, before the frame resumes waiting routines.
class Starter : public Component {
public:
    void OnFrame() override {
        if (!std::exchange(m_hasStarted, true)) Start(Waits());
    }

private:
    Routine Waits() {
        co_await NextFrame{};
        Note("next");
        co_await Until{[&] { return m_looks++ > 0; }};
        Note("until");
    }
    bool m_hasStarted = false;
    int m_looks = 0;
};

TEST_F(SceneTest, WaitingForTheNextFrameNeverEndsInTheRunningOne) {
    Scene::New("Object")->Add<Starter>();
    Step();
    EXPECT_EQ(Calls(), "");
    Step();
    EXPECT_EQ(Calls(), "next");
    Step();
    EXPECT_EQ(Calls(), "until");
}

TEST_F(SceneTest, RoutinesCanBeNestedThrowAndEndWithTheirComponent) {
    Ref<Object> object = Scene::New("Object"), other = Scene::New("Other");
    Ref<Worker> worker = object->Add<Worker>(), follower = other->Add<Worker>();
    RoutineHandle work = worker->Start(worker->Work());
    EXPECT_EQ(Calls(), "part1");
    follower->Start(follower->Follow(work));
    Step();
    Step();
    EXPECT_EQ(Calls(), "part2 too many");
    for (int i = 0; i < 14; ++i) Step();
    EXPECT_EQ(Calls(), "");
    Step();
    EXPECT_EQ(Calls(), "late released follows");

    work = worker->Start(worker->Work());
    object->Active = false;
    EXPECT_FALSE(work.Running());
    EXPECT_EQ(Calls(), "part1 released");
    EXPECT_FALSE(worker->Start(worker->Work()).Running());

    const Ref<Object> guest = Scene::New("Guest");
    follower->Start(guest->Add<Worker>()->Work());
    Destroy(guest);
    EXPECT_EQ(Calls(), "part1 released");

    follower->Start(follower->DestroySelf());
    Step();
    EXPECT_EQ(Calls(), "goes on");
}

TEST_F(SceneTest, AConditionMayEndItsOwnRoutine) {
    const Ref<Object> object = Scene::New("Object");
    const Ref<Worker> worker = object->Add<Worker>();
    worker->Start(worker->WaitFor([&, name = std::string("a text of its own, on the heap")] {
        if (Clock::Frame() % 2) Destroy(object);
        Note(std::to_string(name.size()));
        return false;
    }));
    Step();
    Step();
    Calls();
    Step();
    EXPECT_EQ(Calls(), "");
}

TEST_F(SceneTest, AnErrorThatNobodyWaitsForIsReported) {
    std::string log;
    DevLog::Observer = [&](DevLog::Level, std::string_view text) { log += text; };
    const Ref<Worker> worker = Scene::New("Object")->Add<Worker>();
    const RoutineHandle fails = worker->Start(worker->Part(2));
    worker->Start(worker->Follow(fails)).Stop();  // waits for the error, but is stopped before it comes
    Step();
    DevLog::Observer = nullptr;
    EXPECT_NE(log.find("too many"), std::string::npos);
}

}
