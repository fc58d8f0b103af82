#pragma once

#include "engine/ui/Button.h"
#include "ui/controls/FieldProperty.h"

// A round button of a radial menu, as a child of a CircularLayer. Its tag is appended to the name of its object, as in
// CircularButtonTuer. All attributes but the first two have defaults:
//     <CircularButton tag="Tuer" icon="tuer" icon-size="75 75" color="radial" scale="1" on-click="RoomMenu.ShowDoor"/>
class CircularButton : public Component {
public:
    FieldValue BindingData;  // for the handlers of OnButtonClick
    Event<Ref<CircularButton>> OnButtonClick;

    void SetInteractable(bool interactable);

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Requires<Button>(); }

private:
    Colour m_color, m_iconColor;
};
