#pragma once

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/popups/PopUpManager.h"

// Helpers for components that fill a pop-up and let the user choose something. The pop-up has OK and Cancel; the caller
// reads the choice on OK:
//     const auto filter = MakeChooser<PumpenFilter>("PumpenFilter");
//     ShowChooser(*filter, {"Pumpenkatalog", "Pumps"})->OnOkButtonClicked.Add(this, [=] { ... });

template <class Chooser>
Ref<Chooser> MakeChooser(const std::string& name) {
    return Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/" + name))->template Get<Chooser>();
}

inline Ref<PopUp> ShowChooser(Component& chooser, const I18n_String& title) {
    return PopUpManager::ShowCustomPanel(chooser.Get<Rect>(), title);
}
