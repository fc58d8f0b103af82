#include "screens/heating/HeatGeneratorDataViewController.h"

#include "editor/RoomManager.h"
#include "engine/ui/Button.h"
#include "model/heating/Heizkreispumpe.h"
#include "screens/room/PropertyScreens.h"

static const PropertyScreen<HeatGeneratorDataViewController, Waermeerzeuger> GENERATOR;

void HeatGeneratorDataViewController::Initialize(Waermeerzeuger& generator) {
    Find<Button>("ButtonPumpe")->OnClick.Add(this, [&generator] { RoomManager::Screen->Select(*generator.Pumpe()); });
    Edit(generator, {"Wärmeerzeuger", "Heat generator"});
}
