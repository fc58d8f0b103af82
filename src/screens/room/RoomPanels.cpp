#include "screens/room/RoomPanels.h"

#include "data/DataManager.h"
#include "engine/ui/Toggle.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizung.h"
#include "ui/Field.h"
#include "ui/I18nText.h"

REGISTER_COMPONENT(FilterToggle)
REGISTER_COMPONENT(ChoicePanel)
REGISTER_COMPONENT(ElementPanel)

void FilterToggle::OnCreate() {
    const Ref<RoomManager> editor = RoomManager::Existing();
    if (!editor) return;
    const Ref<Toggle> toggle = Below<Toggle>();
    const auto follow = [this, editor, toggle] { toggle->SetSilently(editor->Shows(SwitchedFilter)); };
    toggle->OnChange.Add(this, [this, editor](bool on) { editor->Show(SwitchedFilter, on); });
    editor->OnChange.Add(this, follow);
    follow();
}

void ChoicePanel::OnCreate() {
    const Ref<I18nText> title = Find<I18nText>("Head/Title");
    for (const Ref<Toggle>& tab : Below<ToggleGroup>()->AllBelow<Toggle>()) {
        const Ref<Object> part = TryFind(tab->Host().Name + "Settings");
        const auto follow = [title, tab, part](bool on) {
            if (on) title->i18n_text = *tab->Below<I18nText>()->i18n_text;
            if (part) part->Active = on;
        };
        tab->OnChange.Add(this, follow);
        follow(tab->On);
    }
}

void ElementPanel::Describe(Kind& kind) {
    kind.Requires<ChoicePanel>();
    kind.Requires<Records>();
}

void ElementPanel::OnStart() {
    const Ref<RoomManager> editor = RoomManager::Instance();
    // The toolbar may choose another kind, and the user may open another house.
    const auto follow = [this, editor] {
        Find<Toggle>(ToName(*editor->AssetModus))->On = true;
        Get<Records>()->Show([](std::string_view name) -> Ref<Record> {
            const auto& house = DataManager::Current_Haus;
            if (!house) return nullptr;
            if (name == "Tuer") return house->TuerVorlage();
            if (name == "Fenster") return house->FensterVorlage();
            return Heizung::Vorlage(*house, false);
        });
    };
    for (const Brimova_Bauteil kind : {Brimova_Bauteil::Tuer, Brimova_Bauteil::Fenster, Brimova_Bauteil::Heizung})
        Find<Toggle>(ToName(kind))->OnChange.Add(this, [editor, kind](bool on) {
            if (on) editor->AssetModus = kind;
        });
    editor->OnChange.Add(this, follow);
    follow();
}
