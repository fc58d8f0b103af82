#pragma once

#include "core/GenericSingleton.h"

class Projekt;

// Stands above the canvases of the projects and of the energy check, and switches between them.
class GUIController : public GenericSingleton<GUIController> {
public:
    void ShowProjectView(bool returnToRoot);  // leaves the energy check: for the project list, or where it was left
    Routine ShowSceneView(bool active, std::shared_ptr<Projekt> project);  // shows or hides the energy check's house

    // What belongs to the house of the energy check only, such as the landscape around it.
    void ActivateSceneObjects(bool active);
    // How much of the window's width the scene fills, at once or by steps of this share of the way.
    static void SetCameraViewport(float width, bool animated, float share = 0.05f);

    void OnStart() override;
    void OnDestroy() override;

private:
    std::vector<Ref<Object>> m_sceneObjects;
};
