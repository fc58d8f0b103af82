#pragma once

#include <functional>

#include "data/NamedValue.h"
#include "engine/resources/Sprite.h"
#include "engine/ui/Rect.h"
#include "ui/controls/FieldProperty.h"

// Whose values the fields below it show. They ask the nearest one above them, each time.
class Records : public Component {
public:
    std::function<Record&(std::string_view name)> Of;  // none: there is nothing to show

    // "Haus.Dachneigung", as `below` knows it. None while there is nothing to show.
    static NamedValue* ValueOf(const Component& below, std::string_view name);

    static void Describe(Kind&) {}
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

// A row of a page, around a control that exists. It names the value that it shows and enters, and hides or locks itself
// as the record asks for it:
//     <NumberRow of="Haus.Dachneigung" de="Dachneigung" en="Pitch" unit="°"/>
class Field : public Component {
public:
    std::string Of;
    std::string Ticked = "true";  // the value that a tick stands for
    std::vector<FieldItem> Items;
    std::function<std::string(const std::string& value)> Reads;  // how a value without an item does

    NamedValue* Value() const { return Records::ValueOf(*this, Of); }
    const FieldItem* Item() const;  // of the present value; it may have none
    void Refresh();
    void Enter(const std::string& text);  // as if the user had; the status line tells what he has chosen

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
};
