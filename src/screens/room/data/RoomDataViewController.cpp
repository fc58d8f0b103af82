#include "screens/room/data/RoomDataViewController.h"

#include "base/ShownName.h"
#include "editor/RoomManager.h"
#include "engine/resources/Load.h"
#include "model/heating/HeizkreisRaum.h"
#include "screens/room/PropertyScreens.h"
#include "ui/controls/MultiPicker.h"
#include "ui/panels/CustomListButton.h"
#include "ui/popups/PopUpManager.h"

static const PropertyScreen<RoomDataViewController, Raum> ROOM;

static constexpr PaletteColour NOTHING_TO_DO = Palette<"idle">;

void RoomDataViewController::Initialize(Raum& room) {
    m_raum = room;
    Find<Button>("TitleButton")->OnClick.Add(this, &RoomDataViewController::ChooseHeizkreise);
    Edit(room, room.Name);
}

void RoomDataViewController::Update() {
    const bool hasParts = !m_raum->Fenster().empty() || !m_raum->Heizkoerper().empty() || !m_raum->Tueren().empty();
    const auto next = Find<Button>("NextButton/Button Layer");
    next->Interactable = hasParts;
    next->Get<Image>()->Color = hasParts ? Palette<"app"> : NOTHING_TO_DO;
    ListHeizkreise();
}

void RoomDataViewController::ListHeizkreise() {
    std::vector<std::pair<Guid, std::string>> circuits;
    for (const HeizkreisRaum& link : m_raum->Heizkreise)
        circuits.emplace_back(link.Heizkreis->UUID, ShownName(link.Heizkreis->Bezeichnung).Text());
    if (circuits == m_heizkreise) return;
    m_heizkreise = std::move(circuits);

    const Ref<Object> panel = Find("Circuits");
    for (const auto& button : panel->AllBelow<CustomListButton>()) DestroyNow(button->Host());
    for (const auto& [id, name] : m_heizkreise)
        CustomListButton::Make(panel, id, name)->OnButtonClicked.Add(this, [](const Guid& id) {
            if (const auto circuit = Record::Find<Heizkreis>(id)) RoomManager::Screen->Select(*circuit);
        });
}

void RoomDataViewController::ChooseHeizkreise() {
    PropertyList all, own;
    for (Heizkreis& circuit : m_raum->ParentGeschoss->ParentHaus->Heizkreise) {
        all.push_back(std::make_shared<FieldProperty>(&circuit, ShownName(circuit.Bezeichnung)));
        if (circuit.HasRaum(*m_raum)) own.push_back(all.back());
    }
    const auto picker = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/MultiPicker"))->Get<MultiPicker>();
    picker->MinSelectedButtons = 1;
    picker->SetList(all);
    picker->SelectProperties(own);
    const Ref<PopUp> popUp =
        PopUpManager::ShowCustomPanel(picker->Get<Rect>(), {"Heizkreis-Zuordnung", "Assign circuits"}, PopUpStyle::OK);
    popUp->OnOkButtonClicked.Add(this, [this, picker] {
        std::vector<Heizkreis*> circuits;
        for (const auto& chosen : picker->SelectedProperties()) circuits.push_back(chosen->value.As<Heizkreis*>());
        SetHeizkreise(circuits);
    });
}

void RoomDataViewController::SetHeizkreise(const std::vector<Heizkreis*>& circuits) {
    const auto set = [this, circuits] {
        RoomManager::Instance()->Do("SetHeizkreise", Undoable::Yes, [&] { m_raum->SetHeizkreise(circuits); });
    };
    if (m_raum->HeizkoerperAusserhalb(circuits).empty()) return set();
    Ask(*this,
        {"In diesem Raum befinden sich Heizflächen in einem der abgewählten Heizkreise. Diese Heizflächen müssen "
         "entfernt werden. Möchten Sie fortfahren?",
         "This room has heat emitters in one of the circuits you have deselected. They must be removed. Continue?"},
        {"Heizflächen entfernen?", "Delete heat emitters?"}, set, PopUpStyle::Delete);
}
