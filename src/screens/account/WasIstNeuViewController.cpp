#include "screens/account/WasIstNeuViewController.h"

#include "core/VersionUpdate.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Text.h"

void WasIstNeuViewController::Initialize() {
    FormViewController::Initialize({"Was ist neu?", "Recent changes"});
    const auto original = Load<Template>("Prefabs/GUI/ViewElements/UpdatePanel");
    const auto& updates = VersionUpdate::GetUpdates();
    for (auto update = updates.rbegin(); update != updates.rend(); ++update) {
        const auto panel = Scene::Create(*original, Find("LayoutPanel"))->Find("PanelLayer/UpdatePanel");
        panel->Find<Text>("TextVersion")->Text = "Version " + update->Version + " - " + update->Datum;
        panel->Find<Text>("TextChanges")->Text = update->GetChanges();
    }
}
