#pragma once

#include "data/Transaction.h"
#include "ui/screens/ContainerController.h"

// A stored record: each property is a column of its row.
class ExampleRoom : public Record {
public:
    ExampleRoom() : Record("Raum") {}
    static std::shared_ptr<ExampleRoom> Create(const std::string& name);

    Column<std::string> Name{*this, "Name"};
    Column<bool> Beheizt{*this, "Beheizt"};
};

// The pattern for a new screen: copy the class and Prefabs/GUI/Views/ExampleView.xml. The example edits a room and
// leads to the next room.
class ExampleViewController : public ViewController {
public:
    static constexpr const char* View = "ExampleView";

    void Initialize(std::shared_ptr<ExampleRoom> room);
    void ChangeLayout() override;
    void OnCustomNavButtonClicked(const std::string& data) override;

private:
    void Changed(const Changes& changes);
    void NextClicked();

    std::shared_ptr<ExampleRoom> m_room;
};

// Opens the example screen in the ContainerController of its object.
class ExampleScreens : public Component {
public:
    void OnStart() override;
    static void Describe(Kind& kind) { kind.Requires<ContainerController>(); }
};
