#include "screens/room/data/RoomDataViewController.h"

#include "base/ShownName.h"
#include "editor/RoomManager.h"
#include "model/heating/HeizkreisRaum.h"
#include "screens/room/PropertyScreens.h"
#include "screens/room/data/RoomEntryRules.h"
#include "ui/panels/CustomListButton.h"

static const PropertyScreen<RoomDataViewController, Raum> ROOM;

static constexpr PaletteColour NOTHING_TO_DO = Palette<"idle">;

void RoomDataViewController::Initialize(Raum& room) {
    m_raum = room;
    Find<Button>("TitleButton")->OnClick.Add(this, [this, &room] { RoomEntryRules::ChooseHeizkreise(*this, room); });
    Edit(room, room.Name);
}

void RoomDataViewController::Update() {
    const bool parts = !m_raum->Fenster().empty() || !m_raum->Heizkoerper().empty() || !m_raum->Tueren().empty();
    const auto next = Find<Button>("NextButton/Button Layer");
    next->Interactable = parts;
    next->Get<Image>()->Color = parts ? Palette<"app"> : NOTHING_TO_DO;
    ListHeizkreise();
}

void RoomDataViewController::ListHeizkreise() {
    std::vector<std::pair<Guid, std::string>> circuits;
    for (const HeizkreisRaum& place : m_raum->Heizkreise)
        circuits.emplace_back(place.Heizkreis->UUID, ShownName(place.Heizkreis->Bezeichnung).Text());
    if (circuits == m_heizkreise) return;
    m_heizkreise = std::move(circuits);

    const Ref<Object> panel = Find("Circuits");
    for (const auto& button : panel->AllBelow<CustomListButton>()) DestroyNow(button->Host());
    for (const auto& [id, name] : m_heizkreise)
        CustomListButton::Make(panel, id, name)->OnButtonClicked.Add(this, [](const Guid& id) {
            if (const auto circuit = Record::Find<Heizkreis>(id)) RoomManager::Screen->Select(*circuit);
        });
}
