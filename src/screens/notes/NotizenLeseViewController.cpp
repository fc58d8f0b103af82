#include "screens/notes/NotizenLeseViewController.h"

#include "engine/resources/Load.h"
#include "screens/shared/ShowName.h"

void NotizenLeseViewController::AddBlock(const Ref<Object>& parent, const ProjectNote& notiz) {
    const Ref<Object> block = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/NotizBlock"), parent);
    ShowName(block->Find<Text>("Title/Text"), notiz.Header);
    block->Find<Text>("Notiz/Text")->Text = *notiz.Body;
    block->Find("Notiz")->Active = !notiz.Body->empty();
}

void NotizenLeseViewController::Initialize(Projekt& project) {
    VisibleItems = Items::BackButton | Items::Title;
    Title = {"Notizen", "Notes"};
    BackgroundColor = PAPER;
    m_project = project;
    ShowNotes();
}

void NotizenLeseViewController::ShowNotes() {
    if (!m_project) return;
    const Ref<Object> list = Find("Notizen");
    for (const Ref<Object>& block : list->Children()) Destroy(block);
    for (const ProjectNote& notiz : m_project->Notizen) AddBlock(list, notiz);
}
