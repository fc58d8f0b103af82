// Opens every scene of the gallery: they are examples to copy.
#include "engine/resources/Assets.h"
#include "screens/ProjectScreensApp.h"
#include "screens/room/data/TypologieFilter.h"

namespace {

using Gallery = ProjectScreensApp;

TEST_F(Gallery, EverySceneOpens) {
    Assets::Add("tests/gallery");
    for (const auto& file : std::filesystem::directory_iterator("tests/gallery")) {
        if (file.path().extension() != ".xml") continue;
        SCOPED_TRACE(file.path());
        Brimova::Open(m_app, file.path().stem());
        m_app.Step(3);
    }
}

TEST_F(Gallery, ATypicalBuildingShowsItsConstructions) {
    Assets::Add("tests/gallery");
    Brimova::Open(m_app, "typology");
    Scene::Get<TypologieFilter>()->Initialize(BrimovaDaten::GetTypologieArray(
        Brimova_Typologie::Deutschland, Typologie_GebaeudeTyp::Einfamilienhaus_Freistehend)[0]);
    m_app.Step(2);
    for (const char* row : {"1,80 W/(m²K): Beispielgebäude - Dachschräge", "3,00 W/(m²K): Innenwand"})
        EXPECT_TRUE(m_app.Shows(row)) << row;
}

}
