#pragma once

#include "model/Raum.h"
#include "screens/room/PropertyViewController.h"

// The data of a room: usage, temperature, air change, size and heating circuits.
class RoomDataViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/RoomDataView";

    void Initialize(Raum& room);

protected:
    void Update() override;

private:
    void ListHeizkreise();
    void ChooseHeizkreise();                                      // opens a pop-up to assign circuits to the room
    void SetHeizkreise(const std::vector<Heizkreis*>& circuits);  // asks first if this deletes heaters

    Ref<Raum> m_raum;
    std::vector<std::pair<Guid, std::string>> m_heizkreise;  // the circuits in the list
};
