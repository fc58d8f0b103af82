#pragma once

#include "editor/RoomManager.h"
#include "engine/ui/Rect.h"

// On a row with a tick: shows or hides something in the view of the rooms.
//     <CheckRow check="chkHeizung" FilterToggle.filter="BeheiztStatus"/>
class FilterToggle : public Component {
public:
    Filter What = Filter::BeheiztStatus;

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Property("filter", &FilterToggle::What); }
};

// A panel of tabs: its title is the name of the chosen one. Of parts that belong to a tab only that one's is shown:
// with the tab "Tuer" it is "TuerSettings".
class ChoicePanel : public Component {
public:
    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }
};

// Chooses what the editor places, and tells what new ones begin with. The tabs are called like the members of
// Brimova_Bauteil.
class ElementPanel : public Component {
public:
    void OnStart() override;
    static void Describe(Kind& kind);
};
