// The property pages of the heating system, except for those of heaters.
#include "editor/RoomManager.h"
#include "engine/ui/Button.h"
#include "model/heating/Verteiler.h"
#include "model/heating/Waermeerzeuger.h"
#include "screens/heating/PumpenFilter.h"
#include "screens/room/PropertyScreens.h"
#include "screens/room/PropertyViewController.h"

struct HeatGeneratorDataViewController : PropertyViewController {
    static constexpr const char* View = "RaumViews/HeatGeneratorDataView";
    void Initialize(Waermeerzeuger& generator) {
        Find<Button>("ButtonPumpe")->OnClick.Add(this, [&generator] {
            RoomManager::Screen->Select(*generator.Pumpe());
        });
        Edit(generator, {"Wärmeerzeuger", "Heat generator"});
    }
};
static const PropertyScreen<HeatGeneratorDataViewController, Waermeerzeuger> GENERATOR;

struct CircuitDataViewController : PropertyViewController {
    static constexpr const char* View = "RaumViews/CircuitDataView";
    void Initialize(Heizkreis& circuit) {
        Find<Button>("ButtonPumpe")->OnClick.Add(this, [&circuit] { RoomManager::Screen->Select(*circuit.Pumpe()); });
        Edit(circuit, circuit.Bezeichnung);
    }
};
static const PropertyScreen<CircuitDataViewController, Heizkreis> CIRCUIT;

struct PumpDataViewController : PropertyViewController {
    static constexpr const char* View = "RaumViews/PumpDataView";
    void Initialize(Heizkreispumpe& pump) {
        Find<Button>("ButtonKatalog")->OnClick.Add(this, [this, &pump] { PumpenFilter::Open(*this, pump); });
        Edit(pump, {"Pumpe", "Pump"});
    }
};
static const PropertyScreen<PumpDataViewController, Heizkreispumpe> PUMP;

struct ManifoldDataViewController : PropertyViewController {
    static constexpr const char* View = "RaumViews/ManifoldDataView";
    void Initialize(Verteiler& manifold) { Edit(manifold, manifold.Bezeichnung); }
};
static const PropertyScreen<ManifoldDataViewController, Verteiler> MANIFOLD;
