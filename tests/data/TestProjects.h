#pragma once

#include "TestDatabase.h"
#include "core/Messages.h"
#include "engine/app/App.h"

// A test with a running frame loop and an open database. What the user is told is written down.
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

    // Titles of the messages and the loading screen, in order.
    std::string Told;
    std::string Text;             // of the last message
    std::function<void()> Leave;  // the loading screen, if the user may
    bool Entering = false;        // something
    App Running{{.Name = "brimova", .Headless = true, .Size = {320, 200}, .Data = Folder}};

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
