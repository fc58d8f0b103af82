#pragma once

#include "data/ProjectNote.h"
#include "ui/screens/NavigationController.h"

// All notes of a project in full, read-only.
class NotizenLeseViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/NotizenLeseView";

    static constexpr PaletteColour PAPER = Palette<"note">;
    static void AddBlock(const Ref<Object>& parent, const ProjectNote& notiz);

    void Initialize(Projekt& project);
    void OnActivate() override { ShowNotes(); }  // they may have changed on another screen

private:
    void ShowNotes();

    Ref<Projekt> m_project;
};
