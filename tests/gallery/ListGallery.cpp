#include "engine/ui/InputField.h"
#include "engine/ui/LongList.h"
#include "engine/ui/Text.h"

// Fills the list of tests/gallery/lists.xml with 12,000 rooms.
class ListGallery : public Component {
public:
    void OnCreate() override {
        for (int i = 0; i < 12'000; ++i) m_rooms.push_back({"Raum " + std::to_string(i + 1), 18 + i % 5});
        const auto list = Get<LongList>();
        list->OnFill.Add(this, &ListGallery::Fill);
        list->Show(int(m_rooms.size()));
    }
    static void Describe(Kind& kind) { kind.Requires<LongList>(); }

private:
    struct Room {
        std::string Name;
        int Temperature;
    };
    void Fill(Ref<Object> row, int index) {
        const Room& room = m_rooms[index];
        row->Find<Text>("Name")->Text = room.Name;
        row->Find<InputField>("Fields/Temperatur")->Text = std::to_string(room.Temperature) + " °C";
        row->Find<InputField>("Fields/Luftwechsel")->Text = "0,50 1/h";
        row->Find<InputField>("Fields/Höhe")->Text = "2,50 m";
        row->Find<InputField>("Fields/Fläche")->Text = std::to_string(index % 40 + 4) + " m²";
        row->Find<InputField>("Fields/Volumen")->Text = std::to_string((index % 40 + 4) * 5 / 2) + " m³";
    }

    std::vector<Room> m_rooms;
};
REGISTER_COMPONENT(ListGallery)
