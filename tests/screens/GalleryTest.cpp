// Opens every scene of the gallery: they are examples to copy.
#include "engine/resources/Assets.h"
#include "screens/ProjectScreensApp.h"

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

}
