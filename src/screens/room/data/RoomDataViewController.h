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

    Ref<Raum> m_raum;
    std::vector<std::pair<Guid, std::string>> m_heizkreise;  // the circuits in the list
};
