#pragma once

#include "ui/screens/ContainerController.h"

struct ExampleRoom {
    std::string Name;
    std::string Valve = "return";
};

// How a screen is written; begin a new one with a copy of this and of Prefabs/GUI/Views/ExampleView.xml. It edits a
// room and leads to the next one.
class ExampleViewController : public ViewController {
public:
    static constexpr const char* View = "ExampleView";

    void Initialize(std::shared_ptr<ExampleRoom> room);
    void ChangeLayout() override;
    void OnCustomNavButtonClicked(const std::string& data) override;

private:
    void NameChanged(const std::string& name);
    void ValveChanged(const std::string& identifier) { m_room->Valve = identifier; }
    void NextClicked();

    std::shared_ptr<ExampleRoom> m_room;
};

// Opens the example in the container on its object.
class ExampleScreens : public Component {
public:
    void OnStart() override;
    static void Describe(Kind& kind) { kind.Brings<ContainerController>(); }
};
