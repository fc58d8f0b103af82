#pragma once

#include "data/ProjectNote.h"
#include "engine/base/Event.h"
#include "engine/scene/Component.h"

// A row with the title of a note and the first line of its text. In selection mode the row offers to delete the note
// instead of opening it.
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
