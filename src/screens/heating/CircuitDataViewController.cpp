#include "screens/heating/CircuitDataViewController.h"

#include "editor/RoomManager.h"
#include "engine/ui/Button.h"
#include "model/heating/Heizkreispumpe.h"
#include "screens/room/PropertyScreens.h"

static const PropertyScreen<CircuitDataViewController, Heizkreis> CIRCUIT;

void CircuitDataViewController::Initialize(Heizkreis& circuit) {
    Find<Button>("ButtonPumpe")->OnClick.Add(this, [&circuit] { RoomManager::Screen->Select(*circuit.Pumpe()); });
    Edit(circuit, circuit.Bezeichnung);
}
