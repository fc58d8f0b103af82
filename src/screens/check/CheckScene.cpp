#include "screens/check/CheckScene.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "screens/check/EnergyCheck.h"

namespace {

// The root object of the scene; null while the app shuts down.
Ref<Object> Root() {
    for (const Ref<Object>& root : Scene::Roots())
        if (root->Name == "Kelvora") return root;
    return nullptr;
}

}

Routine CheckScene::Show(std::shared_ptr<Projekt> project) {
    co_await NextFrame{};  // lets the loading screen appear first
    Hide();                // removes the remains of a house that failed to open
    Scene::Create(*Load<Template>("Prefabs/Houses/EnergyCheck"), Root());
    EnergyCheck::Existing()->Open(*project);
}

void CheckScene::Hide() {
    if (const Ref<Object> root = Root())
        for (const Ref<Object>& part : root->Children()) DestroyNow(part);
}
