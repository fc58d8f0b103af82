#include "screens/heating/HeatingCollectionViewController.h"

#include "base/ShownName.h"
#include "screens/heating/HeatingDataViewController.h"
#include "ui/controls/ControllerButton.h"

void HeatingCollectionViewController::Initialize(Raum& room) {
    Title = {"Heizflächen", "Heat emitters"};
    VisibleItems = Items::BackButton | Items::Title;
    for (const Ref<Heizung> heater : room.Heizkoerper()) {
        const auto button = ControllerButton::Make(Host(), "Heizflaeche1", nullptr, heater);
        button->SetText(HasName(heater->Bezeichnung) ? *heater->Bezeichnung
                                                     : I18n_String("Heizfläche", "Heat emitter"));
        button->OnControllerButtonClicked.Add(this, [this, heater] {
            if (heater) ParentNavigationController->PushViewController<HeatingDataViewController>(true, *heater);
        });
    }
}
