#pragma once

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/popups/PopUpManager.h"

// Choosers that fill a pop-up, from a template of their own. It closes with OK and Cancel; with OK the choice is taken:
//     const auto filter = MakeChooser<PumpenFilter>("PumpenFilter");
//     ShowChooser(*filter, {"Pumpenkatalog", "Pumps"})->OnOkButtonClicked.Add(this, [=] { ... });

template <class Chooser>
Ref<Chooser> MakeChooser(const std::string& name) {
    return Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/" + name))->template Get<Chooser>();
}

// As large as its template, or as the canvas allows.
Ref<PopUp> ShowChooser(Component& chooser, const I18n_String& title);
