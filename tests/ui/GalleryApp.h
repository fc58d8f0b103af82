#pragma once

#include <gtest/gtest.h>

#include <fstream>

#include "engine/app/App.h"
#include "engine/device/Screen.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Rect.h"
#include "support/NoWarnings.h"
#include "support/TemporaryFolder.h"
#include "ui/popups/UserMessages.h"

// Fixture with a scene of the gallery and the app's assets, operated by taps. Each warning fails the test.
class GalleryApp : public testing::Test {
protected:
    explicit GalleryApp(const std::string& scene = "") {
        Messages::ToUser = std::make_unique<UserMessages>();
        Assets::Add("tests/gallery");
        if (!scene.empty()) m_app.Open(scene);
        m_app.Step(2);
    }
    void TearDown() override { SceneFrame::Quit(); }  // while the callbacks into the test are still valid
    ~GalleryApp() override { Messages::ToUser = std::make_unique<Messages>(); }

    void Write(const std::string& path, const std::string& text) {
        std::filesystem::create_directories((Folder / path).parent_path());
        std::ofstream(Folder / path) << text;
    }
    // Opens a new scene with this content on a canvas, and returns the canvas.
    Ref<Object> Show(const std::string& content) {
        const std::string name = "Screen" + std::to_string(m_scenes++);  // a new name, as loaded files are cached
        Write(name + ".xml", "<Scene><Canvas>" + content + "</Canvas></Scene>");
        Assets::Add(Folder);
        m_app.Open(name);
        m_app.Step(2);
        return Scene::Find("Canvas");
    }

    // Left, top, width and height in pixels from the upper left corner of the screen.
    static std::string BoxOf(const Ref<Object>& object) {
        const Area box = object->Get<Rect>()->ScreenBox();
        std::ostringstream text;
        text << std::round(box.Low.x) << ' ' << std::round(float(Screen::Size().y) - box.High().y) << ' '
             << std::round(box.Size.x) << ' ' << std::round(box.Size.y);
        return text.str();
    }

    // Collects warnings in Errors instead of failing the test.
    void ExpectErrors() {
        DevLog::Observer = [this](DevLog::Level, std::string_view text) { Errors.emplace_back(text); };
    }
    std::vector<std::string> Errors;

    const TemporaryFolder Folder;
    App m_app{{.Name = "ui-test", .Headless = true, .Size = {800, 600}, .Data = Folder, .Assets = "assets"}};
    const NoWarnings m_noWarnings;

private:
    int m_scenes = 0;
};
