#include "ui/entry/WandmassEingabe.h"

#include <algorithm>
#include <cmath>

#include "core/GlobalKivra.h"
#include "core/MainManager.h"
#include "ui/entry/KeypadPopUp.h"
#include "ui/entry/WalllengthInput.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(WandmassEingabe)

namespace {

Routine DirectionChosen() {
    co_await Until{[] { return !RoomCapture::Current->AsksForDirection(); }};
}

// Outlives the entry.
Routine ContinueAssistent(std::shared_ptr<MeasuredWall> wall) {
    co_await DirectionChosen();
    RoomCapture& capture = *RoomCapture::Current;
    capture.SetUIActive(true);
    co_await capture.ChangeSceneMode(SceneMode::Raum2D);
    co_await capture.AutomatischeElementlogikFuerRaum(wall);
    capture.SelectRaum(wall);
}

}

void WandmassEingabe::Describe(Kind& kind) { kind.Brings<KeypadPopUp>(); }

void WandmassEingabe::OnCreate() {
    const Ref<KeypadPopUp> keypad = Get<KeypadPopUp>();
    keypad->OnOkButtonClicked.Add(this, &WandmassEingabe::ChangeValue);
    keypad->OnCancelButtonClicked.Add(this, &WandmassEingabe::Canceled);
    keypad->OnWallClicked.Add(this, &WandmassEingabe::SelectWall);
}

void WandmassEingabe::ShowEingabePanel(std::shared_ptr<MeasuredWall> wall, int maxDigits) {
    m_wall = std::move(wall);
    m_maxDigits = maxDigits;
    m_lock = MainManager::LockRaycast.Hold();
    RoomCapture::Current->Save2DCamValues();
    Open();
}

void WandmassEingabe::Open() {
    RoomCapture::Current->SetUIActive(false);
    m_wall->HighlightInputfield(true);
    if (!Get<KeypadPopUp>()->Show(m_wall->Length(), InputType::Float, m_maxDigits, m_wall->Number())) Leave();
}

void WandmassEingabe::ChangeValue() {
    if (!HandOn()) return;
    if (!RoomCapture::Current->AssistentStartedFromSceneMode()) return Leave();
    GlobalKivra::Instance()->Start(ContinueAssistent(m_wall));
    End();
}

void WandmassEingabe::Canceled() {
    Leave();
    RoomCapture& capture = *RoomCapture::Current;
    capture.Reset2DCam();
    const auto mode = capture.AssistentStartedFromSceneMode();
    if (mode && *mode != capture.CurrentSceneMode()) GlobalKivra::Instance()->Start(capture.ChangeSceneMode(*mode));
}

void WandmassEingabe::SelectWall(int direction) {
    Get<KeypadPopUp>()->Close();
    if (!HandOn()) return;
    const int count = int(m_wall->WallsOfRoom().size());
    Start(OpenNext((m_wall->Number() + direction + count) % count));
}

Routine WandmassEingabe::OpenNext(int number) {
    co_await DirectionChosen();
    const auto walls = m_wall->WallsOfRoom();
    const auto next = std::ranges::find(walls, number, [](const auto& wall) { return wall->Number(); });
    if (next == walls.end()) {
        Leave();
    } else {
        m_wall = *next;
        Open();
    }
}

// Gives the wall its new length, or asks again: false.
bool WandmassEingabe::HandOn() {
    const double length = Get<KeypadPopUp>()->Value();
    if (length <= 0) {
        Open();
        Tell("Die Wand muss länger als 0 cm sein!", "Ungültige Eingabe");
        return false;
    }
    m_wall->HighlightInputfield(false);
    const auto centimetres = [](double metres) { return std::nearbyint(metres * 100); };
    try {
        if (centimetres(length) != centimetres(m_wall->Length())) m_wall->Field()->ChangeValue(length);
    } catch (...) {
        Leave();  // else the plan would stay locked
        throw;
    }
    return true;
}

void WandmassEingabe::Leave() {
    m_wall->HighlightInputfield(false);
    RoomCapture::Current->SetUIActive(true);
    End();
}

void WandmassEingabe::End() {
    m_lock.Release();
    OnEnded.Raise();
    Destroy(Host());
}
