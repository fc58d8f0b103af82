#include "ui/entry/WalllengthInput.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/entry/WandmassEingabe.h"

REGISTER_COMPONENT(WalllengthInput)

// Does not set m_eingabe, because the entry goes on to other walls and must outlive this field.
bool WalllengthInput::OpenEntry() {
    const std::shared_ptr<MeasuredWall> wall = m_wall.lock();
    const auto original = Load<Template>("Prefabs/GUI/ViewElements/WandmassEingabe");
    if (!wall || !original) return false;
    const Ref<WandmassEingabe> entry = Scene::Create(*original)->Get<WandmassEingabe>();
    entry->OnEnded.Add(this, &WalllengthInput::EndEntry);
    entry->ShowEingabePanel(wall);
    return true;
}
