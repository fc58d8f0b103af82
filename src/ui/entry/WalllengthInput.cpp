#include "ui/entry/WalllengthInput.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Ui.h"
#include "ui/entry/WandmassEingabe.h"

REGISTER_COMPONENT(WalllengthInput)

void WalllengthInput::TypeAgain() {
    Ui::SelectByKey(Host());
    Due = Host();
}

// All have been asked about the key by then, and it has led back.
Routine WalllengthInput::TypeTakenBack() {
    co_await EndOfFrame{};
    Due = Ui::Selected();
}

// What is taken back is typed anew. Delete is not meant for the room.
bool WalllengthInput::OnStroke(const Stroke& stroke) {
    if (Ui::Selected() != &Host()) return false;
    if (stroke.TakesBack()) Start(TypeTakenBack());
    const bool opens = stroke.Is(Key::Tab) && Due == &Host();
    if (opens) OpenInput();
    return opens || stroke.Is(Key::Delete);
}

// The entry goes on to other walls, so it doesn't end with this label.
bool WalllengthInput::OpenEntry() {
    const std::shared_ptr<MeasuredWall> wall = m_wall.lock();
    const auto original = Load<Template>("Prefabs/GUI/ViewElements/WandmassEingabe");
    if (!wall || !original) return false;
    const Ref<WandmassEingabe> entry = Scene::Create(*original)->Get<WandmassEingabe>();
    entry->OnEnded.Add(this, &WalllengthInput::EndEntry);
    entry->ShowEingabePanel(wall, MaxDigits);
    return true;
}
