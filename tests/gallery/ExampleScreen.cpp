#include "gallery/ExampleScreen.h"

#include "engine/device/Screen.h"
#include "engine/ui/Button.h"
#include "ui/Field.h"

REGISTER_COMPONENT(ExampleScreens)

std::shared_ptr<ExampleRoom> ExampleRoom::Create(const std::string& name) {
    const auto room = std::make_shared<ExampleRoom>();
    room->Name = name;
    room->Insert();
    return room;
}

void ExampleViewController::Initialize(std::shared_ptr<ExampleRoom> room) {
    m_room = room;
    Title = *room->Name;
    VisibleItems = Items::BackButton | Items::Title | Items::Custom;
    CustomItems = {{ItemPosition::Right, "Delete", "trash", {28, 28}, "delete"}};
    BackgroundColor = Palette<"page">;
    ViewIsFixed = true;

    // Connects the template's rows with the record: each row shows the value that it names, stores what the user
    // enters, and follows all other changes.
    GetOrAdd<Records>()->Show(*room);
    Transaction::OnCommit.Add(this, &ExampleViewController::Changed);
    Find<Button>("NextButton")->OnClick.Add(this, &ExampleViewController::NextClicked);
}

void ExampleViewController::ChangeLayout() {
    const float margin = Screen::Landscape() ? 0.2f : 0.02f;
    const auto content = Find<Rect>("Content");
    content->AnchorMin = {margin, 1};
    content->AnchorMax = {1 - margin, 1};
}

// Called after each commit, with the changes of all records.
void ExampleViewController::Changed(const Changes& changes) {
    if (!changes.AffectedRecords<ExampleRoom>().empty())
        ParentNavigationController->SetNavigationTitle(*this, *m_room->Name);
}

void ExampleViewController::NextClicked() {
    ParentNavigationController->PushViewController<ExampleViewController>(true, ExampleRoom::Create("Küche"));
}

void ExampleViewController::OnCustomNavButtonClicked(const std::string& data) {
    if (data == "delete" && m_room->TryDelete()) ParentNavigationController->PopViewController(true);
}

void ExampleScreens::OnStart() {
    Get<NavigationController>()->PushViewController<ExampleViewController>(false, ExampleRoom::Create("Wohnzimmer"));
}
