// Property screens of the sample house, one in each container: tests/drive --scene tests/gallery/data.xml
#include "data/DataManager.h"
#include "editor/RoomManager.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizkreispumpe.h"
#include "model/heating/Heizung.h"
#include "model/heating/Waermeerzeuger.h"
#include "screens/room/PropertyScreens.h"
#include "ui/screens/ContainerController.h"

class DataGallery : public Component {
public:
    std::string Of;  // key of the record that is shown

    void OnStart() override {
        const auto house = DataManager::Current_Haus;
        RoomManager::Instance()->Mode = SceneMode::Raum2D;
        Raum& room = house->getGeschoss(1)->Raeume.front();
        Heizkreis& circuit = house->Heizkreise.front();
        const std::map<std::string, Record*> records{
            {"building", house.get()},
            {"storey", house->getGeschoss(1)},
            {"room", &room},
            {"wall", &room.RaumWaende[0]},
            {"window", room.Fenster()[0]},
            {"door", room.Tueren()[0]},
            {"heater", room.Heizkoerper()[0]},
            {"circuit", &circuit},
            {"pump", circuit.Pumpe()},
            {"manifold", circuit.Verteiler.empty() ? &circuit.CreateVerteiler() : &circuit.Verteiler[0]},
            {"generator", &house->Waermeerzeuger()},
            {"new window", &house->FensterVorlage()},
            {"new heater", &Heizung::Vorlage(*house, false)}};
        const auto stack = Get<ContainerController>()->NavigationController;
        stack->PushViewController<EmptyViewController>(false);
        PropertyScreens::Show(*stack, *records.at(Of));
    }
    static void Describe(Kind& kind) {
        kind.Requires<ContainerController>();
        kind.Property("of", &DataGallery::Of);
    }
};
REGISTER_COMPONENT(DataGallery)
