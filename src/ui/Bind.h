#pragma once

#include "data/Transaction.h"
#include "engine/ui/InputField.h"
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

// Stands beside a bound control.
class Bound : public Component {
public:
    void Follow(Record& record, std::function<void()> show);
    void OnCreate() override;

private:
    void Changed(const Changes& changes);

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

inline void Show(CounterPanel& panel, int value) { panel.SetValue(value); }
inline auto& Entered(CounterPanel& panel) { return panel.OnSelectedValueChanged; }

inline void Show(DateField& field, const DateTime& date) { field.SetDateWithoutEvent(date); }
inline auto& Entered(DateField& field) { return field.OnDateChanged; }

template <class Control, class T>
void Bind(const Ref<Control>& control, Column<T>& column) {
    // What it shows. What is being typed meanwhile is not disturbed by changes of other columns.
    const auto shown = std::make_shared<std::optional<T>>();
    const auto show = [control, &column, shown] {
        if (*shown == *column) return;
        *shown = *column;
        Show(*control, *column);
    };
    const Ref<Bound> bound = control->template GetOrAdd<Bound>();
    Entered(*control).Remove(bound.Raw());
    show();
    bound->Follow(column.Owner(), show);
    Entered(*control).Add(bound.Raw(), [&column, shown, show](const auto& entered) {
        T value{};
        if constexpr (requires { entered->value; })
            value = entered->value.template As<T>();
        else
            value = T(entered);
        *shown = value;
        column = std::move(value);
        show();  // it may have become another one
    });
}
