#include "screens/room/data/RoomDataViewController.h"

#include "editor/RoomManager.h"
#include "model/heating/HeizkreisRaum.h"
#include "model/heating/Waermeerzeuger.h"
#include "screens/room/PropertyScreens.h"
#include "screens/room/data/RoomChanges.h"
#include "screens/shared/Offers.h"
#include "ui/Bind.h"
#include "ui/panels/CustomListButton.h"

static const PropertyScreen<RoomDataViewController, Raum> ENTRY;

static constexpr Colour NOTHING_TO_DO = Colour::Of(0xAFAFAF);

void RoomDataViewController::Initialize(Raum& room) {
    m_raum = room;
    Bind(Find<InputField>("inputBezeichnung"), room.Name);
    Bind(Find<SelectionField>("cboNutzung"),
         BoundValue<RaumNutzungsArt>(
             room.Nutzungsart,
             [this, &room](RaumNutzungsArt usage) { RoomChanges::SetNutzungsart(*this, room, usage); }),
         All<RaumNutzungsArt>, Described);
    Bind(Find<CustomInput>("inputTemperatur"), room.Temperatur);
    Bind(Find<CustomInput>("inputLuftwechsel"), room.Luftwechselrate);
    Bind(Find<Toggle>("ButtonBeheizt/Checkbox"),
         BoundValue<bool>(room.Beheizt, [this, &room](bool heated) { RoomChanges::SetBeheizt(*this, room, heated); }));
    Bind(Find<CustomInput>("inputHoehe"), room.Raumhoehe);
    Bind(Find<Toggle>("chkAufstellraum"), BoundValue<bool>(room.Aufstellraum, [&room](bool) {
             RoomManager::Instance()->Do("AufstellraumSetzen", Undoable::Yes, [&] {
                 room.ParentGeschoss->ParentHaus->Waermeerzeuger().SetAufstellraum(room);
             });
         }));
    Find<Button>("TitleButton")->OnClick.Add(this, [this, &room] { RoomChanges::ChooseHeizkreise(*this, room); });
    Edit(room, room.Name);
}

void RoomDataViewController::Update() {
    const bool own = m_raum->Nutzungsart == RaumNutzungsArt::benutzerdefiniert;
    Find<CustomInput>("inputTemperatur")->SetInteractable(own);
    Find<CustomInput>("inputLuftwechsel")->SetInteractable(own);
    Find<Toggle>("ButtonBeheizt/Checkbox")->Interactable = own;
    Find<CustomInput>("inputFlaeche")->SetValue(double(*m_raum->Raumflaeche));
    Find<CustomInput>("inputVolumen")->SetValue(m_raum->Volumen());
    Find<Toggle>("chkAufstellraum")->Interactable = !m_raum->Aufstellraum;  // only another room can take its place

    const bool parts = !m_raum->Fenster().empty() || !m_raum->Heizkoerper().empty() || !m_raum->Tueren().empty();
    const auto next = Find<Button>("NextButton/Button Layer");
    next->Interactable = parts;
    next->Get<Image>()->Color = parts ? ColorManager::StandardAppColor : NOTHING_TO_DO;
    ListHeizkreise();
}

void RoomDataViewController::ListHeizkreise() {
    std::vector<std::pair<Guid, std::string>> circuits;
    for (const HeizkreisRaum& place : m_raum->Heizkreise)
        circuits.emplace_back(place.Heizkreis->UUID, place.Heizkreis->Bezeichnung);
    if (circuits == m_heizkreise) return;
    m_heizkreise = std::move(circuits);

    const Ref<Object> panel = Find("Content/Content");
    for (const auto& button : panel->AllBelow<CustomListButton>()) DestroyNow(button->Host());
    for (const auto& [id, name] : m_heizkreise)
        CustomListButton::Make(panel, id, name)->OnButtonClicked.Add(this, [](const Guid& id) {
            if (const auto circuit = Record::Find<Heizkreis>(id)) RoomManager::Screen->Select(*circuit);
        });
}
