#include "screens/room/RoomPanels.h"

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
    Get<Records>()->Show([editor](std::string_view name) -> Record& {
        if (name == "Tuer") return editor->House().TuerVorlage();
        if (name == "Fenster") return editor->House().FensterVorlage();
        return Heizung::Vorlage(editor->House(), false);
    });
    for (const Brimova_Bauteil kind : {Brimova_Bauteil::Tuer, Brimova_Bauteil::Fenster, Brimova_Bauteil::Heizung}) {
        const Ref<Toggle> tab = Find<Toggle>(ToName(kind));
        if (editor->AssetModus == kind) tab->On = true;
        tab->OnChange.Add(this, [editor, kind](bool on) {
            if (on) editor->AssetModus = kind;
        });
    }
}
