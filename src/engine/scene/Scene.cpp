#include "engine/scene/Scene.h"

#include "engine/base/DevLog.h"
#include "engine/scene/RoutineRun.h"
#include "engine/scene/SceneTree.h"

namespace {

unsigned g_changes = 0, g_worldChanges = 0;

const Object* FindActive(const std::vector<Object*>& objects, std::string_view name) {
    for (const Object* object : objects) {
        if (!object->ActiveInScene()) continue;
        if (object->Name == name) return object;
        if (const Object* found = FindActive(object->ChildObjects(), name)) return found;
    }
    return nullptr;
}

}

namespace Scene {

Ref<Object> New(std::string name) { return SceneTree::Get().NewObject(std::move(name)); }

void Open(const Template& scene) {
    std::vector<Object*> roots;
    for (const Template& root : scene.Children) roots.push_back(SceneTree::Get().Build(root));
    SceneTree::Get().Finish(roots);
}

Ref<Object> Create(const Template& original, Ref<Object> parent) {
    Object* const tree = SceneTree::Get().Build(original);
    SceneTree::Get().Finish({tree}, parent.Raw());
    return tree;
}

Ref<Object> Find(std::string_view name) { return const_cast<Object*>(FindActive(SceneTree::Get().Roots(), name)); }

std::vector<Ref<Object>> Roots() {
    const auto& roots = SceneTree::Get().Roots();
    return {roots.begin(), roots.end()};
}

void Redraw() {
    ++g_worldChanges;
    ++g_changes;
}
void RedrawInterface() { ++g_changes; }
unsigned Changes() { return g_changes; }
unsigned WorldChanges() { return g_worldChanges; }

void Report(std::string_view where, std::exception_ptr error) {
    std::string what = "an unknown error";
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        what = known.what();
    } catch (...) {
    }
    DevLog::Error(std::string(where) + ": " + what);
}

}

void Destroy(Ref<Object> object) {
    if (object) SceneTree::Get().Destroy(*object, false);
}
void Destroy(Ref<Component> component) {
    if (component) SceneTree::Get().Destroy(*component, false);
}
void DestroyNow(Ref<Object> object) {
    if (object) SceneTree::Get().Destroy(*object, true);
}
void DestroyNow(Ref<Component> component) {
    if (component) SceneTree::Get().Destroy(*component, true);
}

namespace SceneFrame {

void StartPending() { SceneTree::Get().StartPending(); }

void FixedStep() {
    StartPending();
    SceneTree::Get().CallStarted(Callback::FixedStep, "OnFixedStep", &Component::OnFixedStep);
}

void Frame() { SceneTree::Get().CallStarted(Callback::Frame, "OnFrame", &Component::OnFrame); }
void LateFrame() { SceneTree::Get().CallStarted(Callback::LateFrame, "OnLateFrame", &Component::OnLateFrame); }
void Routines(WaitKind kind) { RoutineRun::ResumeAll(kind); }
void FreeDestroyed() { SceneTree::Get().FreeDestroyed(); }

void Pause(bool paused) {
    SceneTree::Get().ForEach([=](Component& c) { Guarded(c, "OnPause", [&] { c.OnPause(paused); }); });
}
void Focus(bool focused) {
    SceneTree::Get().ForEach([=](Component& c) { Guarded(c, "OnFocus", [&] { c.OnFocus(focused); }); });
}

void Quit() {
    SceneTree::Get().ForEach([](Component& c) { Guarded(c, "OnQuit", [&] { c.OnQuit(); }); });
    while (!SceneTree::Get().Roots().empty()) Destroy(Ref(SceneTree::Get().Roots().front()));
    FreeDestroyed();
}

}
