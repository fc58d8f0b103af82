#pragma once

#include "TestDatabase.h"
#include "core/Messages.h"
#include "engine/app/App.h"

// Fixture with an app whose frames the test runs, and with an open database. Records the messages to the user.
class TestProjects : public TestDatabase {
protected:
    TestProjects() {
        Messages::ToUser = std::make_unique<Witness>(*this);
        EXPECT_TRUE(DbManager::InitDBConnection());
    }
    ~TestProjects() override {
        Messages::ToUser = std::make_unique<Messages>();
        DataManager::Projekte.clear();
    }

    // Titles of the messages in order, with "[" where the loading screen appears and "]" where it goes.
    std::string Told;
    std::string Text;             // text of the last message
    std::function<void()> Leave;  // cancels what the loading screen waits for; empty if the user cannot
    bool Entering = false;        // whether the user is typing
    App m_app{{.Name = "brimova", .Headless = true, .Size = {320, 200}, .Data = Folder}};

private:
    struct Witness : Messages {
        explicit Witness(TestProjects& test) : m_test(test) {}
        void ShowMessageBox(const I18n_String& text, const I18n_String& title, MessageType) override {
            m_test.Told += title.en + ". ";
            m_test.Text = text.en;
        }
        bool IsEntering() const override { return m_test.Entering; }
        void CloseMessageBox(const I18n_String&) override { m_test.Told += "(closed) "; }
        void ShowLoadingScreen(const I18n_String&, const std::function<void()>& leave) override {
            m_test.Told += "[";
            m_test.Leave = leave;
        }
        void HideLoadingScreen() override { m_test.Told += "] "; }
        TestProjects& m_test;
    };
};
