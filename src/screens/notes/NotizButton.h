#pragma once

#include "data/ProjectNote.h"
#include "engine/base/Event.h"
#include "engine/scene/Component.h"

// A note as a row: its title, and what it says below. While notes are being selected, it can be deleted instead of
// opened.
class NotizButton : public Component {
public:
    static Ref<NotizButton> Make(Ref<Object> parent, Ref<ProjectNote> notiz);

    Event<Ref<ProjectNote>> NotizButtonClicked, DeleteClicked;

    void ShowTitleOnly();
    void SetSelectionMode(bool selectionMode);

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    Ref<ProjectNote> m_notiz;
    bool m_selectionMode = false;
};
