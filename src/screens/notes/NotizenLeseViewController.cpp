#include "screens/notes/NotizenLeseViewController.h"

#include "data/DataManager.h"
#include "data/Projekt.h"
#include "engine/resources/Load.h"
#include "screens/shared/ShowName.h"

void NotizenLeseViewController::AddBlock(const Ref<Object>& parent, const ProjectNote& notiz) {
    const Ref<Object> block = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/NotizBlock"), parent);
    ShowName(block->Find<Text>("Title/Text"), notiz.Header);
    block->Find<Text>("Notiz/Text")->Text = *notiz.Body;
    block->Find("Notiz")->Active = !notiz.Body->empty();
}

void NotizenLeseViewController::Initialize() {
    VisibleItems = Items::BackButton | Items::Title;
    Title = {"Notizen", "Notes"};
    BackgroundColor = PAPER;
    if (!DataManager::Current_Projekt) return;
    for (const ProjectNote& notiz : DataManager::Current_Projekt->Notizen) AddBlock(&Host(), notiz);
}
