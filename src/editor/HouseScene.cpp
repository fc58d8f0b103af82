#include "editor/HouseScene.h"

#include "data/DataManager.h"
#include "view/HouseView.h"

REGISTER_COMPONENT(HouseScene)

void HouseScene::OnCreate() {
    const auto add = [&](const char* name) {
        const Ref<Object> object = Scene::New(name);
        object->SetParent(&Host(), Keep::Local);
        return object;
    };
    m_plan = add("Grundriss")->Add<PlanView>();
    m_house = add("Haus")->Add<HouseView>();
    RoomManager::Instance()->OnChange.Add(this, &HouseScene::Show);
    Show();
}

void HouseScene::Show() {
    const Ref<RoomManager> editor = RoomManager::Instance();
    const bool plan = editor->Mode != SceneMode::Raum3D;
    const Ref<Haus> house = DataManager::Current_Haus.get();
    const auto look = [editor](const Raum& room) { return editor->HighlightOf(room); };
    m_plan->Host().Active = plan;
    m_house->Host().Active = !plan;
    if (plan)
        m_plan->Show({house, editor->Storey, editor->Mode == SceneMode::Raum2D, *editor->Element, look,
                      *editor->Sliding, editor->Tool == KonstruktionsModi::Bauteile});
    else
        m_house->Show({house, editor->WholeHouse ? std::nullopt : std::optional<int>(editor->Storey),
                       editor->Shows(Filter::Transparenz), editor->Shows(Filter::BeheiztStatus), *editor->Element,
                       look});
}
