#pragma once

#include "base/EnumClasses.h"
#include "engine/base/Lock.h"
#include "engine/scene/Kind.h"

// Asks on which side a room shall grow or shrink, when the user has typed a new length for a wall. Destroys its object
// with the answer.
class DirectionPicker : public Component {
public:
    // Offers up and down if `upDown`, else left and right. The answer is none if the user closes the question.
    void Initialize(bool upDown, bool extend, std::function<void(WandAusrichtung)> answer);

    void CloseButtonClicked() { Close(WandAusrichtung::none); }

    void OnCreate() override;
    void OnLateFrame() override;
    bool OnStroke(const Stroke& stroke) override;  // takes all keys, so that none reaches the screen below
    static void Describe(Kind& kind);

private:
    void Close(WandAusrichtung direction);
    Area House() const;

    std::function<void(WandAusrichtung)> m_answer;
    bool m_extends = false;
    Lock::Holder m_lock;
};
