#include "ui/screens/ViewController.h"

#include "engine/base/DevLog.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/screens/MainView.h"
#include "ui/screens/NavigationController.h"

// If the template is missing, the screen is empty, but the user can still leave it.
Ref<Object> ViewController::MakeView(const std::string& name, Ref<Object> parent) {
    const auto original = Load<Template>("Prefabs/GUI/Views/" + name);
    const Ref<Object> view = original ? Scene::Create(*original, parent) : Scene::New("");
    if (!original) view->SetParent(parent, Keep::Local);
    view->Name = name.substr(name.rfind('/') + 1);
    return view;
}

void ViewController::SetActive(bool active) { Host().Active = active; }

void ViewController::ChangeSize(vec2 size) {
    Get<Rect>()->Size = size;
    m_ownHeight = size.y;
    if (const Ref<MainView> host = Above<MainView>()) host->FitHeight(*this);
}

void ViewController::OnBackNavButtonClicked() {
    if (ParentNavigationController) ParentNavigationController->PopViewController(true);
}

// A screen overrides the handlers of the buttons that it shows.
void ViewController::OnNextNavButtonClicked() { DevLog::Warning("NextButtonClickEvent nicht implementiert!"); }
void ViewController::OnLeftNavButtonClicked() { DevLog::Warning("LeftButtonClickEvent nicht implementiert!"); }
void ViewController::OnRightNavButtonClicked() { DevLog::Warning("RightButtonClickEvent nicht implementiert!"); }
void ViewController::OnCustomNavButtonClicked(const std::string&) {
    DevLog::Warning("CustomButtonClickEvent nicht implementiert!");
}
