#pragma once

#include "base/EnumClasses.h"
#include "engine/base/Lock.h"
#include "engine/scene/Kind.h"

// Asks towards which side a room shall grow or shrink, when a wall has got another length. It removes itself with the
// answer.
class DirectionPicker : public Component {
public:
    // Up or down for a wall that runs so, else left or right; none: the user has closed it.
    void Initialize(bool upDown, bool extend, std::function<void(WandAusrichtung)> answer);

    void CloseButtonClicked() { Close(WandAusrichtung::none); }

    void OnCreate() override;
    void OnLateFrame() override;
    bool OnStroke(const Stroke& stroke) override;  // nobody else gets one meanwhile
    static void Describe(Kind& kind);

private:
    void Close(WandAusrichtung direction);
    Area House() const;

    std::function<void(WandAusrichtung)> m_answer;
    bool m_extends = false;
    Lock::Holder m_lock;
};
