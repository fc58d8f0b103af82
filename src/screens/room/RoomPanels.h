#pragma once

#include "editor/RoomManager.h"
#include "engine/ui/Rect.h"

// Component of a row with a checkbox, which switches one of the editor's filters:
//     <CheckRow check="chkHeizung" FilterToggle.filter="BeheiztStatus"/>
class FilterToggle : public Component {
public:
    Filter SwitchedFilter = Filter::BeheiztStatus;

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Property("filter", &FilterToggle::SwitchedFilter); }
};

// A panel with tabs, whose title is the caption of the selected tab. A part named after a tab, as "TuerSettings" for
// the tab "Tuer", is visible only while its tab is selected.
class ChoicePanel : public Component {
public:
    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }
};

// Selects the kind of element that the editor places, and shows the preset of new ones. The tabs have the names of
// the members of Brimova_Bauteil.
class ElementPanel : public Component {
public:
    void OnStart() override;
    static void Describe(Kind& kind);
};
