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

// How a screen is written; begin a new one with a copy of this and of Prefabs/GUI/Views/ExampleView.xml. It edits a
// room and leads to the next one.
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

// Opens the example in the container on its object.
class ExampleScreens : public Component {
public:
    void OnStart() override;
    static void Describe(Kind& kind) { kind.Brings<ContainerController>(); }
};
