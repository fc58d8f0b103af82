#pragma once

#include "data/Transaction.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "ui/controls/BoolSelectionField.h"
#include "ui/controls/CounterPanel.h"
#include "ui/controls/CustomInput.h"
#include "ui/controls/DateField.h"

// One call binds a control to a column of a record: it shows the value, stores what the user enters, and follows each
// change. Another call gives it another column.
//
//     Bind(Find<InputField>("Ort"), address->Ort);
//     Bind(Find<CustomInput>("Temperatur"), room->Temperatur);
//     Bind(Find<SelectionField>("Nutzung"), room->Nutzungsart);  // its entries stand for members of the enumeration
//
// A picker whose entries follow from other values is told how to work them out. What is stored is shown as it is, even
// if it is not on offer:
//
//     Bind(Find<SelectionField>("Hoehe"), heater->Hoehe, [heater] { return Hoehen(heater->Masse()); }, InMm);
//
// Where a column alone does not do, a BoundValue takes its place.

// What a control shows and stores: a column, or whatever can be read and set.
template <class T>
struct BoundValue {
    Record& Owner;
    std::function<T()> Get;
    std::function<void(T)> Set;  // need not obey: the control shows what Get says then

    BoundValue(Record& owner, std::function<T()> get, std::function<void(T)> set)
        : Owner(owner), Get(std::move(get)), Set(std::move(set)) {}
    BoundValue(Column<T>& column) : BoundValue(column, [&column](T value) { column = std::move(value); }) {}
    BoundValue(Column<T>& column, std::function<void(T)> set)
        : BoundValue(
              column.Owner(), [&column] { return *column; }, std::move(set)) {}
};

// Stands beside a bound control.
class Bound : public Component {
public:
    void Follow(Record& record, std::function<void()> show);
    void OnCreate() override;
    static void Try(const std::function<void()>& store);  // the user is told when it fails

private:
    void Changed();

    Ref<Record> m_record;
    std::function<void()> m_show;
};

// How each control shows a value, and how it tells what the user has entered.
inline void Show(InputField& field, const std::string& text) { field.Text = text; }
inline auto& Entered(InputField& field) { return field.OnEditEnd; }

template <class T>
void Show(CustomInput& field, const T& number) {
    field.SetValue(double(number));
}
inline auto& Entered(CustomInput& field) { return field.OnValueChanged; }

template <class T>
void Show(SelectionField& field, const T& value) {
    field.SetValue(value);
}
inline auto& Entered(SelectionField& field) { return field.OnPropertyChanged; }

inline void Show(BoolSelectionField& field, bool value) { field.SetValue(value); }
inline auto& Entered(BoolSelectionField& field) { return field.OnPropertyChanged; }

inline void Show(Toggle& toggle, bool value) { toggle.SetSilently(value); }
inline auto& Entered(Toggle& toggle) { return toggle.OnChange; }

inline void Show(CounterPanel& panel, int value) { panel.ShowStored(value); }
inline auto& Entered(CounterPanel& panel) { return panel.OnSelectedValueChanged; }

inline void Show(DateField& field, const DateTime& date) { field.SetDateWithoutEvent(date); }
inline auto& Entered(DateField& field) { return field.OnDateChanged; }

template <class Control, class T>
void Bind(const Ref<Control>& control, BoundValue<T> value, std::function<void(const T&)> display) {
    // What it shows. What is being typed meanwhile is not disturbed by changes of other values.
    const auto shown = std::make_shared<std::optional<T>>();
    const auto show = [get = value.Get, display, shown] {
        T now = get();
        // How an entry reads may change too.
        if (!std::is_same_v<Control, SelectionField> && *shown == now) return;
        *shown = std::move(now);
        display(**shown);
    };
    const Ref<Bound> bound = control->template GetOrAdd<Bound>();
    Entered(*control).Remove(bound.Raw());
    show();
    bound->Follow(value.Owner, show);
    Entered(*control).Add(bound.Raw(), [set = value.Set, shown, show](const auto& entered) {
        Bound::Try([&] {
            if constexpr (requires { entered->value; })
                set(entered->value.template As<T>());
            else
                set(T(entered));
        });
        shown->reset();  // it may have become another one
        show();
    });
}
template <class Control, class T>
void Bind(const Ref<Control>& control, BoundValue<T> value) {
    Bind<Control, T>(control, std::move(value), [control](const T& now) { Show(*control, now); });
}
template <class Control, class T>
void Bind(const Ref<Control>& control, Column<T>& column) {
    Bind(control, BoundValue<T>(column));
}

// `offered` gives the values, `text` tells how one reads.
template <class T, class Offered, class Text>
void Bind(const Ref<SelectionField>& field, BoundValue<T> value, Offered offered, Text text) {
    field->Offer = [offered, text] { return Entries(offered(), text); };
    Bind<SelectionField, T>(field, std::move(value), [field, text](const T& now) {
        field->ShowProperty(std::make_shared<FieldProperty>(now, text(now)));
    });
}
template <class T, class Offered, class Text>
void Bind(const Ref<SelectionField>& field, Column<T>& column, Offered offered, Text text) {
    Bind(field, BoundValue<T>(column), std::move(offered), std::move(text));
}
