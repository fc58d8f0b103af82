#pragma once

#include <gtest/gtest.h>

#include "core/Messages.h"
#include "engine/app/App.h"
#include "support/TemporaryFolder.h"

// Fixture with the app's frame loop and a data folder of its own. Records the messages to the user in Told.
class TestApp : public testing::Test {
protected:
    TestApp() { Messages::ToUser = std::make_unique<Witness>(Told); }
    ~TestApp() override { Messages::ToUser = std::make_unique<Messages>(); }

    std::vector<std::string> Told;
    const TemporaryFolder Folder;
    App m_app{{.Name = "core-test", .Headless = true, .Size = {320, 200}, .Data = Folder, .Assets = Folder}};

private:
    struct Witness : Messages {
        explicit Witness(std::vector<std::string>& told) : m_told(told) {}
        void ShowMessageBox(const I18n_String& text, const I18n_String& title, MessageType) override {
            m_told.push_back(title.en + ": " + text.en);
        }
        void ShowLoadingScreen(const I18n_String& status, const std::function<void()>&) override {
            m_told.push_back(status.de + "...");
        }
        void HideLoadingScreen() override { m_told.push_back("ready"); }
        void ShowStatus(const std::string& text, StatusType) override { m_told.push_back(text); }
        std::vector<std::string>& m_told;
    };
};
