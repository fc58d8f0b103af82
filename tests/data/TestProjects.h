#pragma once

#include "TestDatabase.h"
#include "core/Messages.h"
#include "engine/app/App.h"

// A test with a running frame loop and an open database. What the user is told is written down.
class TestProjects : public TestDatabase {
protected:
    TestProjects() {
        Messages::ToUser = std::make_unique<Witness>(Told, Leave);
        EXPECT_TRUE(DbManager::InitDBConnection());
    }
    ~TestProjects() override {
        Messages::ToUser = std::make_unique<Messages>();
        DataManager::Projekte.clear();
    }

    // Titles of the messages and the loading screen, in order.
    std::string Told;
    std::function<void()> Leave;  // the loading screen, if the user may
    App Running{{.name = "brimova", .headless = true, .size = {320, 200}, .data = Folder}};

private:
    struct Witness : Messages {
        Witness(std::string& told, std::function<void()>& leave) : m_told(told), m_leave(leave) {}
        void ShowMessageBox(const I18n_String&, const I18n_String& title, MessageType) override {
            m_told += title.en + ". ";
        }
        void CloseMessageBox() override { m_told += "(closed) "; }
        void ShowLoadingScreen(const I18n_String&, const std::function<void()>& leave) override {
            m_told += "[";
            m_leave = leave;
        }
        void HideLoadingScreen() override { m_told += "] "; }
        std::string& m_told;
        std::function<void()>& m_leave;
    };
};
