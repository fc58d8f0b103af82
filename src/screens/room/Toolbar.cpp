#include "screens/room/Toolbar.h"

#include "core/Messages.h"
#include "editor/Storeys.h"
#include "engine/draw/Draw.h"
#include "engine/resources/Load.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"
#include "screens/room/RaumController.h"
#include "ui/I18nText.h"
#include "ui/animation/DescriptionMove.h"
#include "ui/animation/Slide.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(Toolbar)

namespace {

// The kinds of elements that the tool Bauteile places, each with its button beside the tool and the preset of new ones.
const struct {
    Brimova_Bauteil Kind;
    const char *Button, *Icon;
    Record& (*Vorlage)(Haus&);
} BAUTEILE[] = {
    {Brimova_Bauteil::Heizung, "Heizung", "heizkoerper",
     [](Haus& house) -> Record& { return Heizung::Vorlage(house, Heizung::FUSSBODEN_VORLAGE_ACTIVE); }},
    {Brimova_Bauteil::Tuer, "Tuer", "tuer", [](Haus& house) -> Record& { return house.TuerVorlage(); }},
    {Brimova_Bauteil::Fenster, "Fenster", "window", [](Haus& house) -> Record& { return house.FensterVorlage(); }},
};

}

struct Toolbar::ToolToggle {
    const char* Name;
    KonstruktionsModi Tool;
    bool InGrundriss, In2D, NeedsRooms;
};

// In the mode RaumGrundriss the bar is full: three tools, undo, reset, and two buttons for the whole storey. On a small
// screen an eighth button would cover the help for the drawer's handle.
const Toolbar::ToolToggle Toolbar::TOOLS[] = {
    {"Selection", KonstruktionsModi::Kamera, false, true, false},
    {"Construction", KonstruktionsModi::Bauen, true, false, false},
    {"Assistent", KonstruktionsModi::Assistent, true, true, false},
    {"Bauteile", KonstruktionsModi::Bauteile, false, true, true},
    {"Eraser", KonstruktionsModi::Loeschen, true, true, true},
};

void Toolbar::Describe(Kind& kind) { kind.Requires<Rect>(); }

void Toolbar::OnCreate() {
    m_editor = RoomManager::Instance();
    m_editor->OnChange.Add(this, &Toolbar::UpdateFromEditor);
    for (const ToolToggle& tool : TOOLS)
        Find<Toggle>(tool.Name)->OnChange.Add(this, [this, &tool](bool on) {
            if (on) ToolTapped(tool);
        });
    Find<Toggle>("Bauteile")->OnAgain.Add(this, &Toolbar::ShowVorlage);  // reopens a closed preset
    for (const auto& bauteil : BAUTEILE)
        Find<Button>(std::string("SubPanel/") + bauteil.Button)->OnClick.Add(this, [this, kind = bauteil.Kind] {
            m_editor->AssetModus = kind;
        });
    const std::pair<const char*, void (Toolbar::*)()> actions[] = {{"Copy", &Toolbar::CopyFloorButtonClicked},
                                                                   {"Reset", &Toolbar::ResetButtonClicked},
                                                                   {"Delete", &Toolbar::DeleteFloorButtonClicked}};
    for (const auto& [name, action] : actions) Find<Button>(name)->OnClick.Add(this, action);
    m_undo = Find<Button>("Undo");
    m_undo->OnClick.Add(this, [this] { m_editor->Undo(); });
}

void Toolbar::OnLateFrame() {
    const bool canUndo = m_editor->CanUndo();
    if (m_undo->Interactable == canUndo) return;
    m_undo->Interactable = canUndo;
    m_undo->Find("Icon")->GetOrAdd<CanvasGroup>()->Opacity = canUndo ? 1 : 0.45f;
}

// --- Tools

void Toolbar::ToolTapped(const ToolToggle& tool) {
    if (!tool.NeedsRooms || !m_editor->CurrentStorey().Raeume.empty()) {
        m_editor->Tool = tool.Tool;
        return;
    }
    m_editor->ShowInfo({"Erstellen Sie mind. 1 Raum", "Create at least one room"}, StatusType::Error);
    UpdateFromEditor();
}

void Toolbar::UpdateFromEditor() {
    if (Draw::Freeze::Any()) return;  // the editor changes only for a picture, and is restored afterwards
    const KonstruktionsModi current = m_editor->Tool;
    const Brimova_Bauteil placed = m_editor->AssetModus;
    const bool isGrundriss = m_editor->Mode == SceneMode::RaumGrundriss;
    for (const ToolToggle& tool : TOOLS) {
        const Ref<Toggle> toggle = Find<Toggle>(tool.Name);
        toggle->Host().Active = isGrundriss ? tool.InGrundriss : tool.In2D;
        if (tool.Tool == current) toggle->SetSilently(true);
    }
    const auto explain = [&](const char* tool, const I18n_String& inGrundriss, const I18n_String& in2D) {
        Find<I18nText>(std::string(tool) + "/Help/I18nText")->i18n_text = isGrundriss ? inGrundriss : in2D;
    };
    explain("Assistent", {"Zeichnen und gleich vermessen", "Draw and enter lengths"},
            {"Bauteile automatisch setzen", "Place elements automatically"});
    explain("Eraser", {"Räume löschen", "Delete rooms"}, {"Löschen", "Delete"});
    for (const char* name : {"Copy", "Delete"}) Find(name)->Active = isGrundriss;
    for (const auto& bauteil : BAUTEILE) {
        Find(std::string("SubPanel/") + bauteil.Button)->Active = bauteil.Kind != placed;
        if (bauteil.Kind == placed) Find<Icon>("Bauteile/Icon")->Icon = Load<Svg>(bauteil.Icon);
    }

    const auto shown = std::exchange(m_shown, std::pair(int(current), int(placed)));
    if (shown == m_shown) return;
    const bool wasPlacing = shown && shown->first == int(KonstruktionsModi::Bauteile);
    const bool places = current == KonstruktionsModi::Bauteile;
    if (wasPlacing != places) ShowBauteile(places);
    if (places) {
        m_editor->Element = nullptr;
        ShowVorlage();
    } else if (wasPlacing || current == KonstruktionsModi::Loeschen) {
        RaumController::Instance()->Properties->Close();
    }
}

void Toolbar::ShowVorlage() {
    for (const auto& bauteil : BAUTEILE)
        if (bauteil.Kind == m_editor->AssetModus)
            RaumController::Instance()->ShowProperties(bauteil.Vorlage(m_editor->House()));
    RaumController::Instance()->CloseTreeIfNarrow();  // else the buttons for the kinds of elements would cover walls
}

// Slides the buttons for the kinds of elements out from below the tool, or back.
void Toolbar::ShowBauteile(bool shown) {
    const Ref<Rect> panel = Find<Rect>("SubPanel");
    panel->Host().Active = true;
    const auto slide = panel->GetOrAdd<Slide>();  // a slide back may still be running
    slide->OnFinished.Add(this,
                          [this, panel] { panel->Host().Active = m_editor->Tool == KonstruktionsModi::Bauteile; });
    slide->To({shown ? panel->Width() + 1 : 0, panel->At->y}, 0.12f);
    // Moves the tool's help clear of the buttons for the kinds of elements.
    Find<DescriptionMove>("Bauteile/Help")->Lengthen(shown ? panel->Width() : -panel->Width());
}

// --- Actions for a whole storey

namespace {

// Runs `work` one frame later, so that the loading screen tells the user what is going on.
Routine Work(I18n_String status, std::function<void()> work) {
    const LoadingScreen loading(std::move(status));
    co_await NextFrame{};
    work();
}

// Adds a warning to the question if the boiler room is on the storey, and would be deleted, too.
void MentionBoilerRoom(I18n_String& question, const Haus& house, int storey) {
    const Raum* room = house.Aufstellraum();
    if (!room || room->GeschossNr != storey) return;
    question += {" Auch der Aufstellraum wird gelöscht.", " The boiler room is deleted, too."};
}

}

void Toolbar::CopyFloorButtonClicked() {
    const auto copy = [this] {
        Start(Work({"Kopiere Etage", "Copying floor"}, [this] { KopiereRaumHelper(*m_editor); }));
    };
    const Geschoss* above = m_editor->House().getGeschoss(m_editor->Storey + 1);
    if (!above || above->Raeume.empty() || m_editor->CurrentStorey().Raeume.empty()) return copy();
    I18n_String question("Es befinden sich Räume auf der nächsten Etage! Wollen Sie diese überschreiben?",
                         "There are rooms on the floor above! Do you want to overwrite them?");
    MentionBoilerRoom(question, m_editor->House(), above->SortNum);
    Ask(*this, question, {"Etage überschreiben", "Overwrite floor"}, copy, PopUpStyle::Delete);
}

void Toolbar::DeleteFloorButtonClicked() {
    const std::string name = Geschoss::Kuerzel(m_editor->Storey);
    I18n_String question(
        "Wollen Sie die komplette Etage \"" + name + "\" löschen? Das lässt sich nicht rückgängig machen.",
        "Do you want to delete the whole floor \"" + name + "\"? This cannot be undone.");
    MentionBoilerRoom(question, m_editor->House(), m_editor->Storey);
    if (HasRoomsBeyond(*m_editor)) {
        question +=
            {" Weil dahinter weitere Etagen mit Räumen liegen, bleibt hier eine leere Etage, auf der Sie mindestens "
             "einen Raum neu zeichnen müssen.",
             " As there are floors with rooms beyond it, an empty floor stays here, on which you need to draw at least "
             "one room anew."};
    }
    Ask(
        *this, question, {"Etage löschen", "Delete floor"},
        [this] {
            Start(Work({"Lösche Etage", "Deleting floor"}, [this] { DeleteFloor(*m_editor); }));
        },
        PopUpStyle::Delete);
}

void Toolbar::ResetButtonClicked() {
    Ask(
        *this,
        {"Wollen Sie die Ansicht wirklich zurücksetzen? Die Räume bleiben erhalten, aber frühere Schritte lassen sich "
         "danach nicht mehr rückgängig machen.",
         "Do you really want to reset the view? The rooms stay, but earlier steps can no longer be undone."},
        {"Ansicht zurücksetzen", "Reset the view"}, [] { RaumController::Instance()->ResetScene(); },
        PopUpStyle::Delete);
}
