#pragma once

#include "data/Record.h"
#include "engine/resources/Sprite.h"
#include "engine/ui/Rect.h"
#include "ui/controls/FieldProperty.h"

// Tells the Field components below its object which records they show: a single record, so that of="Dachneigung" is
// enough, or several, which need of="Haus.Dachneigung". A Field uses the nearest Records above.
class Records : public Component {
public:
    // Finds a record by the name in front of the dot.
    using Source = std::function<Ref<Record>(std::string_view name)>;

    void Show(Record& record);
    void Show(Source source);

    // The value called `name` in the nearest Records above `below`; null while no record is shown.
    static NamedValue* ValueOf(const Component& below, std::string_view name);

    static void Describe(Kind&) {}

private:
    Source m_source;
};

// Base of OnEntry, a handler that replaces the plain storing of what the user enters for a value: to ask a question
// first, or to change other values too. Defined once as a static object, it serves all fields that show the value:
//
//     static const OnEntry<&Raum::Beheizt> HEATED([](Component& asker, Raum& room, bool heated) { ... });
class EntryRule {
protected:
    // Returns false if it handles another value.
    using Rule = std::function<bool(Component& asker, NamedValue& value, const std::string& text)>;

    static std::vector<Rule>& All();

    friend class Field;
};

template <auto VALUE>
class OnEntry;
template <class R, class T, Column<T> R::*VALUE>
class OnEntry<VALUE> : EntryRule {
public:
    explicit OnEntry(void (*enter)(Component& asker, R& record, T entered)) {
        All().push_back([enter](Component& asker, NamedValue& value, const std::string& text) {
            R* const record = dynamic_cast<R*>(&value.Owner());
            if (!record || &value != &(record->*VALUE)) return false;
            enter(asker, *record, FromName<T>(text));
            return true;
        });
    }
};

// A choice that a Field offers, as its template lists it. The status bar shows `notice` after the user has chosen the
// item. Texts without an English version are shown in both languages.
//     <Item value="Satteldach" icon="Icons/satteldach" de="Satteldach" notice="Satteldach ausgewählt"/>
struct FieldItem {
    std::string Value, De, En, Notice, NoticeEn;
    std::shared_ptr<Sprite> Icon;  // pickers show texts only

    I18n_String Text() const { return {De, En.empty() ? De : En}; }
    static void Describe(ItemFields<FieldItem>& fields);
};

// Binds the control on its object, or below, to a value of a record: shows the value, and stores what the user enters.
// The record decides whether the field is hidden or locked, and which choices it has. Templates of rows and cells
// contain a Field and pass their attribute `of` on to it:
//     <TextRow of="Bezeichnung" de="Bezeichnung" en="Name"/>
//     <CustomInput of="Haus.Dachneigung" de="Dachneigung" en="Pitch" unit="°"/>
class Field : public Component {
public:
    std::string ValueName;              // name of the value, see Records
    std::string CheckedValue = "true";  // the value that a toggle stores when it is turned on
    std::string Unit;                   // shown behind values that are not in Items
    bool Always = false;                // stays visible even if the record hides the value, as table cells must
    std::vector<FieldItem> Items;

    NamedValue* Value() const { return Records::ValueOf(*this, ValueName); }
    const FieldItem* Item() const;  // the entry of Items for the current value, or null
    void Refresh();
    // Acts as if the user had entered `text`, including the notice in the status bar.
    void Enter(const std::string& text);
    // Calls `store`. If it throws, a message tells the user that nothing was stored.
    static void Try(const std::function<void()>& store);

    void OnCreate() override;
    void OnStart() override { Refresh(); }  // it may have been created after Records::Show()
    static void Describe(Kind& kind);

private:
    template <class Control>
    bool BindControl();
    template <class Control>
    Ref<Control> Own() const;
    const FieldItem* ItemOf(const std::string& value) const;
    I18n_String TextOf(const std::string& value) const;
    PropertyList Entries() const;

    std::function<void(const NamedValue&)> m_show;
    std::function<void(bool)> m_lock;
    std::string m_written;  // for an InputField: the text that was shown or entered last
};
