#pragma once

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/device/Screen.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "support/NoWarnings.h"
#include "support/TemporaryFolder.h"

// Fixture that shows templates on a canvas of 200 x 100 pixels. Each warning fails the test.
class UiScene : public testing::Test {
protected:
    void SetUp() override {
        std::ofstream(m_folder / "fonts.xml")
            << R"(<Fonts><Font path="Fonts/StandardFont" file="/usr/share/fonts/truetype/roboto/unhinted/RobotoTTF/Roboto-Regular.ttf"/></Fonts>)";
        Screen::Set({200, 100}, 96);
    }
    void TearDown() override { SceneFrame::Quit(); }

    Ref<Object> Show(const std::string& content, const std::string& attributes = "") {
        std::ofstream(m_folder / "Screen.xml") << "<Canvas " + attributes + ">" + content + "</Canvas>";
        Assets::Open(m_folder);
        return Scene::Create(*Load<Template>("Screen"));
    }

    // Lists left, top, width and height of an object's children, in pixels from the upper left corner of the screen.
    static std::string BoxesIn(const Ref<Object>& object) {
        std::ostringstream text;
        for (const Ref<Object>& child : object->Children()) {
            const Area box = child->Get<Rect>()->ScreenBox();
            const auto number = [](float value) { return std::round(value * 10) / 10 + 0.0f; };
            text << (text.tellp() > 0 ? ", " : "") << number(box.Low.x) << ' '
                 << number(float(Screen::Size().y) - box.High().y) << ' ' << number(box.Size.x) << ' '
                 << number(box.Size.y);
        }
        return text.str();
    }

    const TemporaryFolder m_folder;
    const NoWarnings m_noWarnings;
};
