#include "screens/GUIController.h"

#include "core/Logger.h"
#include "core/SettingsManager.h"
#include "engine/scene/Scene.h"
#include "engine/world/Camera.h"
#include "screens/CaptureScene.h"
#include "screens/ProjectController.h"
#include "ui/animation/Animations.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(GUIController)

void GUIController::OnStart() {
    m_sceneObjects = Scene::Tagged("NatureTerrainPlate");
    for (const char* name : {"HouseGround", "Light_1stFloor", "Arrows"})
        if (const Ref<Object> object = Scene::Find(name)) m_sceneObjects.push_back(object);
    ActivateSceneObjects(false);
    SettingsManager::FirstAppStart = false;
}

void GUIController::OnDestroy() { Logger::Destroy(); }

void GUIController::ShowProjectView(bool returnToRoot) { Below<ProjectController>()->ShowView(returnToRoot); }

Routine GUIController::ShowSceneView(bool active, std::shared_ptr<Projekt> project) {
    if (active && !CaptureScene::House) {
        PopUpManager::ShowMessageBox({"Die 3D-Erfassung ist in dieser Version noch nicht enthalten.",
                                      "3D capture is not part of this version yet."},
                                     {"3D-Erfassung", "3D capture"}, PopUpStyle::OK, MessageType::Info);
        co_return;
    }
    if (active)
        co_await CaptureScene::House->Show(project);
    else if (CaptureScene::House)
        CaptureScene::House->Hide();
    ActivateSceneObjects(active && SettingsManager::Erfassung3D);
}

void GUIController::ActivateSceneObjects(bool active) {
    for (const Ref<Object>& object : m_sceneObjects) object->Active = active;
}

void GUIController::SetCameraViewport(float width, bool animated, float share) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    if (animated) {
        camera->GetOrAdd<ViewPortAnimation>()->Initialize(width, share);
        return;
    }
    Destroy(camera->Get<ViewPortAnimation>());
    camera->View = {camera->View->Low, {width, camera->View->Size.y}};
}
