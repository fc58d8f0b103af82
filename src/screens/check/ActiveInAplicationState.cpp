#include "screens/check/ActiveInAplicationState.h"

#include "engine/world/Collider.h"
#include "house3d/DrawnHouse.h"

REGISTER_COMPONENT(ActiveInAplicationState)

void ActiveInAplicationState::Describe(Kind& kind) {
    kind.Property("active-state", &ActiveInAplicationState::ActiveState);
    kind.Property("active-extra", &ActiveInAplicationState::ActiveExtra);
    kind.Property("neighbour", &ActiveInAplicationState::Neighbour);
}

void ActiveInAplicationState::OnFrame() {
    const Ref<EnergyCheck> check = EnergyCheck::Existing();
    const bool hasView = check && check->Mode == SceneMode::Kamera && check->Extra != Extras::None;
    const bool isOpen = check && (hasView ? check->Extra == ActiveExtra : check->Page == ActiveState);
    const bool shown = check && check->HasHouse() && check->House().HasNeighbour(Neighbour) &&
                       (isOpen || Scene::Get<DrawnHouse>()->Look().DrawnAs == PictureMode::FromAbove);
    for (const Ref<Object>& child : Host().Children()) child->Active = shown;
    if (const Ref<Collider> collider = Get<Collider>()) collider->Enabled = shown;
}
