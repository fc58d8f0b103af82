#pragma once

#include "UiScene.h"
#include "engine/app/App.h"
#include "engine/input/Feed.h"

// Fixture with a canvas in a running app and a user who touches it. At() converts pixels from the upper left corner to
// points of App, which count from the lower left corner.
class UiApp : public UiScene {
protected:
    App m_app{{.Name = "UiTest", .Headless = true, .Size = {200, 100}, .Data = m_folder, .Assets = m_folder}};

    void TearDown() override {
        Input::Feed::Cancel();
        m_app.Step();
        UiScene::TearDown();
    }

    static vec2 At(float right, float down) { return {right, 100 - down}; }
    void Press(vec2 point, int id = 0) {
        m_app.Press(id, point);
        m_app.Step();
    }
    void Move(vec2 point, int id = 0) {
        m_app.Move(id, point);
        m_app.Step();
    }
    void Release(int id = 0) {
        m_app.Release(id);
        m_app.Step();
    }
};
