#include "ui/Field.h"

#include "base/DefaultName.h"
#include "core/Logger.h"
#include "core/Messages.h"
#include "core/SettingsManager.h"
#include "data/Transaction.h"
#include "engine/app/App.h"
#include "engine/resources/ResourceText.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "ui/I18nText.h"
#include "ui/controls/ButtonToToggle.h"
#include "ui/controls/CounterPanel.h"
#include "ui/controls/CustomInput.h"
#include "ui/controls/DateField.h"
#include "ui/controls/ItemSelector.h"
#include "ui/panels/ButtonPanel.h"

REGISTER_COMPONENT(Records)
REGISTER_COMPONENT(Field)

void FieldItem::Describe(ItemFields<FieldItem>& fields) {
    fields.Property("value", &FieldItem::Value);
    fields.Property("de", &FieldItem::De);
    fields.Property("en", &FieldItem::En);
    fields.Property("notice", &FieldItem::Notice);
    fields.Property("notice-en", &FieldItem::NoticeEn);
    fields.Property("icon", &FieldItem::Icon);
}

void Field::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("of", &Field::ValueName);
    kind.Property("ticked", &Field::CheckedValue);
    kind.Property("unit", &Field::Unit);
    kind.Property("always", &Field::Always);
    kind.Items(&Field::Items);
}

// --- The controls

// Finds the control of this Field, skipping those of nested Fields.
template <class Control>
Ref<Control> Field::Own() const {
    for (const Ref<Control>& control : AllBelow<Control>())
        if (&*control->template Above<Field>() == this) return control;
    return nullptr;
}

template <>
bool Field::BindControl<CustomInput>() {
    const Ref<CustomInput> input = Own<CustomInput>();
    if (!input) return false;
    m_show = [input](const NamedValue& value) { input->SetValue(FromName<double>(value.Text())); };
    m_lock = [input](bool locked) { input->SetInteractable(!locked); };
    input->Allowed = [this] {
        const NamedValue* value = Value();
        return value ? value->Owner().LimitsOf(*value) : Limits();
    };
    input->OnValueChanged.Add(this, [this](double entered) { Enter(ToName(entered)); });
    return true;
}

// A refresh keeps the text that the user is typing, unless the stored value has changed.
template <>
bool Field::BindControl<InputField>() {
    const Ref<InputField> input = Own<InputField>();
    if (!input) return false;
    m_show = [this, input](const NamedValue& value) {
        std::string text = value.Text();
        if (m_written != text) input->Text = m_written = std::move(text);
        input->SelectAllOnFirstTap = IsDefaultName(m_written);
    };
    m_lock = [input](bool locked) { input->Interactable = !locked; };
    input->OnEditEnd.Add(this, [this](const std::string& text) {
        if (m_written != text) Enter(m_written = text);
    });
    return true;
}

template <>
bool Field::BindControl<Toggle>() {
    const Ref<Toggle> toggle = Own<Toggle>();
    if (!toggle) return false;
    m_show = [this, toggle](const NamedValue& value) { toggle->SetSilently(value.Text() == CheckedValue); };
    FieldLook row;
    if (const Ref<ButtonToToggle> button = toggle->Above<ButtonToToggle>()) row.Attach(button->Get<Button>(), {});
    m_lock = [toggle, row](bool locked) {
        toggle->Interactable = !locked;
        row.Show(!locked);
    };
    toggle->OnChange.Add(this, [this, toggle](bool on) {
        if (on || !toggle->Group->Raw())
            Enter(on ? CheckedValue : ToName(false));
        else
            Refresh();  // in a group the value changes only when another toggle is turned on
    });
    return true;
}

template <>
bool Field::BindControl<DateField>() {
    const Ref<DateField> field = Own<DateField>();
    if (!field) return false;
    m_show = [field](const NamedValue& value) { field->SetDateWithoutEvent(FromName<DateTime>(value.Text())); };
    m_lock = [field](bool locked) { field->SetInteractable(!locked); };
    field->OnDateChanged.Add(this, [this](const DateTime& entered) { Enter(ToName(entered)); });
    return true;
}

template <>
bool Field::BindControl<CounterPanel>() {
    const Ref<CounterPanel> counter = Own<CounterPanel>();
    if (!counter) return false;
    m_show = [counter](const NamedValue& value) { counter->ShowStored(FromName<int>(value.Text())); };
    counter->OnSelectedValueChanged.Add(this, [this](int entered) { Enter(ToName(entered)); });
    return true;
}

template <>
bool Field::BindControl<SelectionField>() {
    const Ref<SelectionField> picker = Own<SelectionField>();
    if (!picker) return false;
    picker->Offer = [this] { return Entries(); };
    m_show = [this, picker](const NamedValue& value) {
        picker->ShowProperty(std::make_shared<FieldProperty>(value.Text(), TextOf(value.Text())));
    };
    m_lock = [picker](bool locked) { picker->SetInteractable(!locked); };
    picker->OnPropertyChanged.Add(
        this, [this](const std::shared_ptr<FieldProperty>& entry) { Enter(entry->value.As<std::string>()); });
    return true;
}

template <>
bool Field::BindControl<ItemSelector>() {
    constexpr float FONT_SIZE = 18;
    const Ref<ItemSelector> selector = Own<ItemSelector>();
    if (!selector) return false;
    PropertyList entries;
    for (const FieldItem& item : Items) entries.push_back(std::make_shared<FieldProperty>(item.Value, item.Text()));
    selector->RefillPanel(entries, FONT_SIZE);
    m_show = [selector, entries](const NamedValue& value) {
        const int index = IndexOfValue(entries, value.Text());
        if (index >= 0) selector->SetPropertyWithoutEvent(entries[std::size_t(index)]);
    };
    selector->OnPropertyChanged.Add(
        this, [this](const std::shared_ptr<FieldProperty>& entry) { Enter(entry->value.As<std::string>()); });
    return true;
}

template <>
bool Field::BindControl<ButtonPanel>() {
    const Ref<ButtonPanel> buttons = Own<ButtonPanel>();
    if (!buttons) return false;
    std::vector<PanelButtonProperties> kinds;
    for (const FieldItem& item : Items) kinds.push_back({item.Value, item.Icon, Colour(), item.Value});
    buttons->Initialize(kinds);
    m_show = [this, buttons, chosen = Find<I18nText>("Chosen")](const NamedValue& value) {
        buttons->SetValue(value.Text());
        chosen->i18n_text = TextOf(value.Text());
    };
    buttons->OnActiveButtonChanged.Add(this, [this](const FieldValue& entered) { Enter(entered.As<std::string>()); });
    return true;
}

// A value that can only be read: as a text, or as the picture of its item.
template <>
bool Field::BindControl<Text>() {
    const Ref<I18nText> text = TryFind<I18nText>("Value");
    const Ref<Image> picture = TryFind<Image>("Picture");
    m_show = [this, text, picture, unit = TryFind("Unit")](const NamedValue& value) {
        const bool isShown = value.Owner().FieldModeOf(value) != FieldMode::Hidden;
        if (text) text->i18n_text = isShown ? TextOf(value.Text()) : "-";
        if (unit) unit->Active = isShown;
        if (const FieldItem* item = Item(); picture && item) picture->Sprite = item->Icon;
    };
    return text || picture;
}

void Field::OnCreate() {
    // Composite controls first: a CounterPanel, for example, contains a SelectionField.
    const bool wraps = BindControl<ButtonPanel>() || BindControl<ItemSelector>() || BindControl<CounterPanel>() ||
                       BindControl<SelectionField>() || BindControl<CustomInput>() || BindControl<InputField>() ||
                       BindControl<DateField>() || BindControl<Toggle>() || BindControl<Text>();
    if (!wraps) throw std::logic_error("a field without a control: " + ValueName);
    Transaction::OnCommit.Add(this, [this](const Changes&) { Refresh(); });
    SettingsManager::OnLanguageChanged.Add(this, &Field::Refresh);  // records return texts in the current language
}

// --- The value

void Records::Show(Record& record) {
    Show([shown = Ref<Record>(record)](std::string_view) { return shown; });
}

void Records::Show(Source source) {
    m_source = std::move(source);
    for (const Ref<Field>& field : AllBelow<Field>()) field->Refresh();
}

NamedValue* Records::ValueOf(const Component& below, std::string_view name) {
    const Ref<Records> records = below.Above<Records>();
    if (!records || !records->m_source || name.empty()) return nullptr;
    const std::size_t dot = name.find('.');
    const Ref<Record> record = records->m_source(name.substr(0, dot));
    return record ? &record->FindValue(dot == name.npos ? name : name.substr(dot + 1)) : nullptr;
}

std::vector<EntryRule::Rule>& EntryRule::All() {
    static std::vector<Rule> all;
    return all;
}

const FieldItem* Field::ItemOf(const std::string& value) const {
    const auto found = std::ranges::find(Items, value, &FieldItem::Value);
    return found == Items.end() ? nullptr : &*found;
}

const FieldItem* Field::Item() const {
    const NamedValue* value = Value();
    return value ? ItemOf(value->Text()) : nullptr;
}

// The text of the value's item, or else the record's text for the value and the unit.
I18n_String Field::TextOf(const std::string& value) const {
    if (const FieldItem* item = ItemOf(value)) return item->Text();
    const I18n_String text = Value()->Owner().TextForUser(*Value(), value);
    return Unit.empty() ? text : text + (" " + Unit);
}

PropertyList Field::Entries() const {
    if (!Value()) return {};  // the record has been deleted
    std::vector<std::string> offered = Value()->Owner().Offers(*Value());
    if (offered.empty())
        for (const FieldItem& item : Items) offered.push_back(item.Value);
    if (offered.empty()) offered = Value()->Members();
    // The stored value can still be chosen when the record no longer offers it.
    const std::string stored = Value()->Text();
    if (!Value()->Shown().empty() && !std::ranges::count(offered, stored)) offered.insert(offered.begin(), stored);
    return ::Entries(offered, [this](const std::string& value) { return TextOf(value); });
}

void Field::Refresh() {
    const NamedValue* value = Value();
    if (!value) return;
    const FieldMode mode = value->Owner().FieldModeOf(*value);
    Host().Active = Always || mode != FieldMode::Hidden;
    const bool isLocked = mode == FieldMode::Locked || mode == FieldMode::Shown;
    if (m_lock) m_lock(isLocked);
    if (const Ref<Object> shade = TryFind("Shade")) shade->Active = isLocked;
    m_show(*value);
}

void Field::Enter(const std::string& text) {
    NamedValue* const value = Value();
    if (!value) return;  // the record has been deleted
    Try([&] {
        const auto takes = [&](const EntryRule::Rule& rule) { return rule(*this, *value, text); };
        if (!std::ranges::any_of(EntryRule::All(), takes)) value->Enter(text);
    });
    Refresh();  // the record may have kept the old value or stored another one
    const FieldItem* item = Item();
    if (!item || item->Value != text || item->Notice.empty()) return;
    const I18n_String notice{item->Notice, item->NoticeEn.empty() ? item->Notice : item->NoticeEn};
    Logger::LogUI(notice.Text(), StatusType::Info);
}

void Field::Try(const std::function<void()>& store) {
    try {
        store();
    } catch (const std::exception& error) {
        Logger::LogUI(std::string("Fehler in Field: ") + error.what(), StatusType::Error);
        App::CancelQuit();  // closing the app ends each entry
        Tell(SqliteException::NotStored(error), {"Nicht gespeichert", "Not saved"});
    }
}
