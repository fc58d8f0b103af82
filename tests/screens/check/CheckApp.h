#pragma once

#include "screens/GUIController.h"
#include "screens/ProjectScreensApp.h"
#include "screens/check/EnergyCheck.h"
#include "screens/check/SidePanel.h"

// Fixture with the energy check of a new house, opened in the real app.
class CheckApp : public ProjectScreensApp {
protected:
    void SetUp() override {
        Open({"Projekt"});
        OpenCheck();
    }
    void OpenCheck() {
        Tap("Projekt");
        GUIController::Instance()->ShowHouse(DataManager::Current_Projekt);
        Slide();
        m_app.Step(10);
    }
    EnergyCheck& Check() const { return *EnergyCheck::Existing(); }
    Energiehaus& House() const { return Check().House(); }

    // Opens a page and waits until it has slid in.
    void OpenPage(SceneMode mode, ProgrammKontext page) {
        Check().Mode = mode;
        Check().Page = page;
        Slide();
    }
    // The row of the open page that shows this value.
    ::Field& Row(std::string_view of) const {
        for (const Ref<::Field>& field : Check().AllBelow<::Field>())
            if (field->ValueName == of && field->Above<Page>() == Check().Below<SidePanel>()->Current()) return *field;
        throw std::out_of_range("no row for " + std::string(of));
    }
};
