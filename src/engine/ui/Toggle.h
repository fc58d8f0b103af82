#pragma once

#include "engine/ui/Selectable.h"

class ToggleGroup;

// A control that is on or off, and changes with each tap. In a group, at most one toggle is on.
class Toggle : public Selectable {
public:
    Property<bool> On{*this, &Toggle::OnChanged};
    Property<Ref<Object>> Mark{*this, &Toggle::ShowMark};  // object that is visible while the toggle is on
    Property<Ref<ToggleGroup>> Group{*this, &Toggle::GroupChanged};
    Event<bool> OnChange;
    Event<> OnAgain;  // raised by a tap that does not turn the toggle off, as its group needs one that is on

    void SetSilently(bool on);  // raises no events, not even for other toggles of the group

    void OnCreate() override;
    void OnDestroy() override;
    void OnTap(const Pointer&) override;

    static void Describe(Kind& kind);

private:
    void OnChanged();
    void ShowMark();
    void GroupChanged();

    Ref<ToggleGroup> m_joined;  // the group that has this toggle in its list
    bool m_silent = true;       // whether events are suppressed: until OnCreate, and in SetSilently
};

// Keeps at most one of its toggles on.
class ToggleGroup : public Component {
public:
    bool AllowNone = false;  // whether a tap may turn off the toggle that is on

    Ref<Toggle> Active() const;  // the toggle that is on, or none

    static void Describe(Kind& kind);

private:
    friend class Toggle;

    void TurnOffOthers(const Toggle& on, bool silently);

    std::vector<Ref<Toggle>> m_toggles;
};
