#include "ui/entry/WandmassEingabe.h"

#include <algorithm>
#include <cmath>

#include "core/MainManager.h"
#include "engine/scene/Scene.h"
#include "ui/entry/EntryHost.h"
#include "ui/entry/KeypadPopUp.h"
#include "ui/entry/WalllengthInput.h"

REGISTER_COMPONENT(WandmassEingabe)

void WandmassEingabe::Describe(Kind& kind) { kind.Requires<KeypadPopUp>(); }

void WandmassEingabe::OnCreate() {
    const Ref<KeypadPopUp> keypad = Get<KeypadPopUp>();
    keypad->OnOkButtonClicked.Add(this, [this] { Leave(nullptr); });
    keypad->OnCancelButtonClicked.Add(this, [this] { End(true); });
    keypad->OnWallClicked.Add(this, &WandmassEingabe::SelectWall);
    keypad->OnLabelClicked.Add(this, [this](const Ref<Object>& label) {
        for (const auto& wall : m_wall->WallsOfRoom())
            if (wall->Field() && label == &wall->Field()->Host()) return Leave(wall);
    });
    keypad->OnPlanClicked.Add(this, [this](vec2 pixel) {
        if (auto choose = EntryHost::Current->ClickActionAt(pixel)) Leave(nullptr, 0, std::move(choose));
    });
    keypad->OnShown.Add(this, [this] { m_wall->HighlightInputfield(true); });
}

void WandmassEingabe::ShowEingabePanel(std::shared_ptr<MeasuredWall> wall) {
    m_wall = std::move(wall);
    m_lock = MainManager::LockRaycast.Hold();
    EntryHost::Current->LengthsBegin();
    EntryHost::Current->OnCancelRequested.Add(this, [this] { End(true); });
    Open();
}

void WandmassEingabe::Open() {
    const Ref<WalllengthInput> field = m_wall->Field();
    if (!Get<KeypadPopUp>()->Show(m_wall->Length(), field->Type, field->MaxDigits, m_wall->Number())) End(true);
}

void WandmassEingabe::SelectWall(int direction) { Leave(NeighbourWall(direction), direction); }

std::shared_ptr<MeasuredWall> WandmassEingabe::NeighbourWall(int direction) const {
    const auto walls = m_wall->WallsOfRoom();
    const int count = int(walls.size()), number = (m_wall->Number() + direction + count) % count;
    const auto next = std::ranges::find(walls, number, &MeasuredWall::Number);
    return next == walls.end() ? nullptr : *next;
}

// Takes the typed length and goes on to `next`, which callers find beforehand: a new length can renumber the walls.
void WandmassEingabe::Leave(std::shared_ptr<MeasuredWall> next, int direction, std::function<void()> choose) {
    Get<KeypadPopUp>()->Close();
    m_next = std::move(next);
    m_direction = direction;
    m_choose = std::move(choose);
    StoreTypedLength();
}

// Stores the typed length. If it is refused, the keypad opens again.
void WandmassEingabe::StoreTypedLength() {
    const double length = Get<KeypadPopUp>()->Value();
    if (const auto broken = m_wall->Field()->ViolatedLimit(length)) {
        Open();
        return Tell(broken->Why, {"Ungültige Eingabe", "Invalid entry"});
    }
    m_wall->HighlightInputfield(false);
    const auto centimetres = [](double metres) { return std::nearbyint(metres * 100); };
    if (centimetres(length) == centimetres(m_wall->Length())) return OpenNextWall();
    try {
        m_wall->SetLength(length, [self = Ref<WandmassEingabe>(this)](bool isRefused) {
            if (self) isRefused ? self->Open() : self->OpenNextWall();
        });
    } catch (...) {
        End(true);  // otherwise the plan would stay locked
        throw;
    }
}

// Opens the keypad for the next wall, at once so that no typed key is lost, or ends the entry.
void WandmassEingabe::OpenNextWall() {
    const auto isThere = [&](const auto& wall) { return std::ranges::count(m_wall->WallsOfRoom(), wall) > 0; };
    // The next wall may have vanished with a step in the outline of the room.
    if (m_direction != 0 && !isThere(m_next) && isThere(m_wall)) m_next = NeighbourWall(m_direction);
    if (!isThere(m_next)) return End(false);
    m_wall = std::move(m_next);
    Open();
}

void WandmassEingabe::End(bool cancelled) {
    m_wall->HighlightInputfield(false);
    m_lock.Release();
    EntryHost::Current->LengthsEnd(cancelled);
    OnEnded.Raise();
    Destroy(Host());
    if (!cancelled && m_choose) m_choose();
}
