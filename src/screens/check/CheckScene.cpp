#include "screens/check/CheckScene.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "screens/check/EnergyCheck.h"

namespace {

// Where it stands; none when the app ends.
Ref<Object> Root() {
    for (const Ref<Object>& root : Scene::Roots())
        if (root->Name == "Kelvora") return root;
    return nullptr;
}

}

Routine CheckScene::Show(std::shared_ptr<Projekt> project) {
    co_await NextFrame{};  // the loading screen is seen before
    Hide();                // what another one has left that could not be opened
    Scene::Create(*Load<Template>("Prefabs/Houses/EnergyCheck"), Root());
    EnergyCheck::Existing()->Open(*project);
}

void CheckScene::Hide() {
    if (const Ref<Object> root = Root())
        for (const Ref<Object>& part : root->Children()) DestroyNow(part);
}
