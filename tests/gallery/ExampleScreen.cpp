#include "gallery/ExampleScreen.h"

#include "engine/device/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "ui/screens/ToggleBarController.h"

REGISTER_COMPONENT(ExampleScreens)

void ExampleViewController::Initialize(std::shared_ptr<ExampleRoom> room) {
    m_room = room;
    Title = room->Name;
    VisibleItems = Items::BackButton | Items::Title | Items::Custom;
    CustomItems = {{ItemPosition::Right, "Delete", "trash", {28, 28}, "delete"}};
    BackgroundColor = Colour::Of(0xF5F5F5);
    ViewIsFixed = true;

    // First the values, then the events: filling a control is no change by the user.
    const auto name = Find<InputField>("Content/Name/Field");
    name->Text = room->Name;
    name->OnEditEnd.Add(this, &ExampleViewController::NameChanged);

    const auto valve = Find<ToggleBarController>("Content/Valve");
    valve->SetIdentifier(room->Valve, false);
    valve->ActiveToggleChanged.Add(this, &ExampleViewController::ValveChanged);

    Find<Button>("NextButton")->OnClick.Add(this, &ExampleViewController::NextClicked);
}

void ExampleViewController::ChangeLayout() {
    const float margin = Screen::Landscape() ? 0.2f : 0.02f;
    const auto content = Find<Rect>("Content");
    content->AnchorMin = {margin, 1};
    content->AnchorMax = {1 - margin, 1};
}

void ExampleViewController::NameChanged(const std::string& name) {
    m_room->Name = name;
    ParentNavigationController->SetNavigationTitle(name);
}

void ExampleViewController::NextClicked() {
    ParentNavigationController->PushViewController<ExampleViewController>(true, std::make_shared<ExampleRoom>("Küche"));
}

void ExampleViewController::OnCustomNavButtonClicked(const std::string& data) {
    if (data == "delete") ParentNavigationController->PopViewController(true);
}

void ExampleScreens::OnStart() {
    Get<NavigationController>()->PushViewController<ExampleViewController>(false,
                                                                           std::make_shared<ExampleRoom>("Wohnzimmer"));
}
