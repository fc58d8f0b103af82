// A house of the energy check from above, with editable side lengths: tests/drive --scene tests/gallery/sides.xml
#include "data/DbManager.h"
#include "data/Projekt.h"
#include "house3d/DrawnHouse.h"
#include "screens/check/SideLabels.h"

class StoredHouseGallery : public Component {
public:
    HouseTypes Form = HouseTypes::L_House;

    void OnStart() override {
        m_scratch = std::make_unique<DbManager::InMemoryDatabase>();
        m_project = Projekt::Create();
        m_house = Energiehaus::Open(*m_project);
        m_house->Form = Form;
        m_house->HausLage = HouseSituation::Eckhaus;
        Transaction::OnCommit.Add(this, &StoredHouseGallery::Draw);
        Draw({});
        Below<SideLabels>()->Show(*m_house);
    }
    static void Describe(Kind& kind) { kind.Property("form", &StoredHouseGallery::Form); }

private:
    void Draw(const Changes&) {
        HouseLook look = LookOf(*m_house, ProgrammKontext::GebaeudeForm);
        look.DrawnAs = PictureMode::FromAbove;
        Below<DrawnHouse>()->Show(look);
    }

    std::unique_ptr<DbManager::InMemoryDatabase> m_scratch;
    std::shared_ptr<Projekt> m_project;
    std::shared_ptr<Energiehaus> m_house;
};
REGISTER_COMPONENT(StoredHouseGallery)
