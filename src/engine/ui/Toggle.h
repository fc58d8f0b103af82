#pragma once

#include "engine/ui/Selectable.h"

class ToggleGroup;

// Is on or off, and changes with each tap. In a group at most one is on.
class Toggle : public Selectable {
public:
    Property<bool> On{*this, &Toggle::OnChanged};
    Property<Ref<Object>> Mark{*this, &Toggle::ShowMark};  // shown while on
    Property<Ref<ToggleGroup>> Group{*this, &Toggle::GroupChanged};
    Event<bool> OnChange;
    Event<> OnAgain;  // tapped while it is the one that is on

    void SetSilently(bool on);  // raises nothing, in the group neither

    void OnCreate() override;
    void OnDestroy() override;
    void OnTap(const Pointer&) override;

    static void Describe(Kind& kind);

private:
    void OnChanged();
    void ShowMark();
    void GroupChanged();

    Ref<ToggleGroup> m_joined;
    bool m_silent = true;  // until it is created
};

// Turns the others off when one of its toggles is turned on.
class ToggleGroup : public Component {
public:
    bool AllowNone = false;  // a tap may turn the last one off

    Ref<Toggle> Active() const;  // or none

    static void Describe(Kind& kind);

private:
    friend class Toggle;

    void TurnOffOthers(const Toggle& on, bool silently);

    std::vector<Ref<Toggle>> m_toggles;
};
