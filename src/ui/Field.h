#pragma once

#include "data/Record.h"
#include "engine/resources/Sprite.h"
#include "engine/ui/Rect.h"
#include "ui/controls/FieldProperty.h"

// Whose values the fields below it show: those of one record, which they name alone, as "Dachneigung", or of several,
// as "Haus.Dachneigung". They ask the nearest one above them, each time.
class Records : public Component {
public:
    using Source = std::function<Ref<Record>(std::string_view name)>;

    void Show(Record& record);
    void Show(Source source);

    // As `below` knows it. None while there is nothing to show.
    static NamedValue* ValueOf(const Component& below, std::string_view name);

    static void Describe(Kind&) {}

private:
    Source m_source;
};

// What happens when the user enters a value, where it is more than storing it: a question before, or others that have
// to change with it. It stands once, beside what else changes the record, and holds for all fields of the value:
//
//     static const OnEntry<&Raum::Beheizt> HEATED([](Component& asker, Raum& room, bool heated) { ... });
class EntryRule {
protected:
    using Rule =
        std::function<bool(Component& asker, NamedValue& value, const std::string& text)>;  // false: of another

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

// What a value can be, as the template of its field writes it. `told` is for the status line when the user has chosen
// it. A text without an English one holds for both languages.
//     <Item value="Satteldach" icon="Icons/satteldach" de="Satteldach" told="Satteldach ausgewählt"/>
struct FieldItem {
    std::string Value, De, En, Told, ToldEn;
    std::shared_ptr<Sprite> Icon;

    I18n_String Text() const { return {De, En.empty() ? De : En}; }
    static void Describe(ItemFields<FieldItem>& fields);
};

// Makes a control, on its object or below, show and enter the value that it names. It hides or locks itself as the
// record asks for it, and offers what the record does. All rows and cells have one, unless they name nothing:
//     <TextRow of="Bezeichnung" de="Bezeichnung" en="Name"/>
//     <CustomInput of="Haus.Dachneigung" de="Dachneigung" en="Pitch" unit="°"/>
class Field : public Component {
public:
    std::string Of;
    std::string Ticked = "true";  // the value that a tick stands for
    std::string Unit;             // behind values without an item
    bool Always = false;          // shown, also where it is not asked for: tables have their columns
    std::vector<FieldItem> Items;

    NamedValue* Value() const { return Records::ValueOf(*this, Of); }
    const FieldItem* Item() const;  // of the present value; it may have none
    void Refresh();
    void Enter(const std::string& text);  // as if the user had; the status line tells what he has chosen
    static void Try(const std::function<void()>& store);  // the user is told when it fails

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    template <class Control>
    bool Wrap();
    template <class Control>
    Ref<Control> Own() const;
    const FieldItem* ItemOf(const std::string& value) const;
    I18n_String TextOf(const std::string& value) const;
    PropertyList Entries() const;

    std::function<void(const NamedValue&)> m_show;
    std::function<void(bool)> m_lock;
    std::string m_written;  // the text that was shown or entered last
};
