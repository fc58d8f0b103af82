#include "screens/check/GeneratorChooser.h"

#include "energy/Anlagentechnik.h"
#include "engine/ui/Button.h"
#include "screens/heating/HeizungSelection.h"
#include "screens/shared/Chooser.h"
#include "ui/Field.h"
#include "ui/controls/SelectionField.h"

REGISTER_COMPONENT(GeneratorChooser)

void GeneratorChooser::OnStart() {
    const Ref<SelectionField> picker = Below<SelectionField>();
    picker->Get<Button>()->OnClick.Remove(picker.Raw());
    picker->Get<Button>()->OnClick.Add(this, &GeneratorChooser::Choose);
}

void GeneratorChooser::Choose() {
    auto& plant = static_cast<Anlagentechnik&>(Get<Field>()->Value()->Owner());
    if (plant.WaermeUebergabe == eWaermeUebergabe::Dezentral) return Below<SelectionField>()->ShowSelection();
    const auto chooser = MakeChooser<HeizungSelection>("HeizungSelection");
    chooser->Initialize(plant.WaermeErzeuger);
    ShowChooser(*chooser, {"Wärmeerzeuger auswählen", "Choose a heat generator"})
        ->OnOkButtonClicked.Add(this, [chooser, &plant] {
            if (const auto chosen = chooser->SelectedWaermeerzeuger()) plant.WaermeErzeuger = *chosen;
        });
}
