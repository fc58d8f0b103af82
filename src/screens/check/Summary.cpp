#include "screens/check/Summary.h"

#include "core/Logger.h"
#include "data/ProjectNote.h"
#include "energy/Verbrauch.h"
#include "engine/base/Utf8.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/ScrollView.h"
#include "screens/check/ConsumptionPage.h"
#include "screens/check/EnergyCheck.h"
#include "ui/Field.h"
#include "ui/I18nText.h"

REGISTER_COMPONENT(Fact)
REGISTER_COMPONENT(Summary)

void Fact::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("of", &Fact::ValueName);
    kind.Property("unit", &Fact::Unit);
    kind.Property("note", &Fact::Note);
    kind.Property("note-unit", &Fact::NoteUnit);
    kind.Property("head", &Fact::IsHead);
}

void Summary::Describe(Kind& kind) { kind.Requires<Rect>(); }

// --- Summary on the screen

static bool AppliesToHouse(const NamedValue& value) {
    const FieldMode mode = value.Owner().FieldModeOf(value);
    return mode == FieldMode::Editable || mode == FieldMode::Shown;  // values locked by a checkbox are left out
}

void Fact::Show() {
    const Ref<I18nText> title = TryFind<I18nText>("Title");
    if (!title) return;
    const NamedValue* value = Records::ValueOf(*this, ValueName);
    Host().Active = !title->i18n_text->de.empty() && (!value || AppliesToHouse(*value));
    if (value) Find<Text>("Value")->Text = value->Shown() + Unit;
}

void Summary::OnActivate() {
    Show();
    Above<ScrollView>()->SetPosition({0, 1});
}

void Summary::Show() {
    constexpr int MOST = 6;  // consumption periods on the screen
    const Ref<Object> periods = Find("Periods");
    for (const Ref<Object>& old : periods->Children()) Destroy(old);
    int number = 0;
    for (Verbrauch& period : EnergyCheck::Existing()->House().Anlage().Verbraeuche) {
        const Ref<Object> shown = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/SummaryPeriod"), periods);
        shown->Get<Records>()->Show(period);
        shown->Find<I18nText>("Head/Title")->i18n_text = ConsumptionPage::TitleOf(++number);
        shown->Find<Fact>("Head")->Note = "\nVerbrauch " + std::to_string(number);
        shown->Active = number <= MOST;
    }
    for (const Ref<Fact>& fact : AllBelow<Fact>()) fact->Show();
}

// --- Summary as a note

namespace {

constexpr int COLUMN = 20;  // characters

std::string Blanks(const std::string& text) {
    return std::string(std::size_t(std::max(COLUMN - Utf8::CountLetters(text), 0)), ' ');
}

}

std::string Fact::NoteLine() const {
    if (IsHead) return "\n" + Note + "\n" + std::string(46, '-') + "\n";
    const NamedValue* value = Records::ValueOf(*this, ValueName);
    if (!value) return Note + "\n";
    if (!AppliesToHouse(*value)) return "";
    const std::string caption = Note.empty() ? Find<I18nText>("Title")->i18n_text->de : Note;
    const std::string text = value->Shown() + (NoteUnit.empty() ? Unit : NoteUnit);
    return caption + Blanks(caption) + " " + Blanks(text) + text + "\n";
}

std::string Summary::Note() {
    Show();
    const int language = std::exchange(I18n_String::Language, 0);  // 0: the note is always German
    std::string note;
    for (const Ref<Fact>& fact : AllBelow<Fact>()) note += fact->NoteLine();
    I18n_String::Language = language;
    return note.substr(1);  // without the empty line before the first heading
}

void Summary::Store(Projekt& project) {
    const std::string head = "Zusammenfassung", text = Note();
    for (ProjectNote& note : project.Notizen) {
        if (note.OwnerType != ProgrammKontext::Zusammenfassung) continue;
        Logger::Try(head, [&] {
            Transaction transaction;
            note.Header = head;
            note.Body = text;
            transaction.Commit();
        });
        return;
    }
    project.AddNotiz(head, text, ProgrammKontext::Zusammenfassung);
}
