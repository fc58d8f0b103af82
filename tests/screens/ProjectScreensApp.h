#pragma once

#include <gtest/gtest.h>

#include "Brimova.h"
#include "core/SettingsManager.h"
#include "data/DataManager.h"
#include "data/DbManager.h"
#include "data/Projekt.h"
#include "engine/device/Screen.h"
#include "engine/device/Secret.h"
#include "engine/scene/Scene.h"
#include "support/Ask.h"
#include "support/NoWarnings.h"
#include "support/TemporaryFolder.h"
#include "ui/screens/NavigationController.h"

// Fixture with the real app in a data folder of its own, operated by taps. Each warning fails the test.
class ProjectScreensApp : public testing::Test {
protected:
    ProjectScreensApp() {
        Secret::ForThisRunOnly();  // leaves the developer's own keyring alone
        SettingsManager::InitManager();
    }
    void TearDown() override { SceneFrame::Quit(); }  // while the callbacks into the test are still valid
    ~ProjectScreensApp() override {
        DataManager::Current_Projekt = nullptr;
        DataManager::Current_Haus = nullptr;
        DataManager::Projekte.clear();
        ::Screen::AllowOrientations(::Screen::Orientations::All);
        SettingsManager::Language = 0;  // the next test would see English texts if it reads no settings
    }

    // Starts the app with these projects in the database.
    void Open(const std::vector<std::string>& projects = {}) {
        DbManager::InitDBConnection();
        for (const std::string& name : projects) Projekt::Create()->Bezeichnung = name;
        Brimova::Open(m_app);
        m_app.Step(3);
    }
    Ref<ViewController> Screen() const { return Scene::Get<NavigationController>()->CurrentViewController(); }

    // Slide(), Tap() and Back() wait until the next screen has slid in.
    void Slide() { m_app.Step(20); }
    void Tap(const char* what) {
        m_app.Tap(what);
        Slide();
    }
    void Back() {
        m_app.Back();
        Slide();
    }

    const TemporaryFolder Folder;
    App m_app{{.Name = "Brimova", .Headless = true, .Size = {1280, 800}, .Data = Folder, .Assets = "assets"}};
    const NoWarnings m_noWarnings;
};
