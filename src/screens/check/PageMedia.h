#pragma once

#include "screens/check/Page.h"
#include "screens/photos/FotoSceneViewController.h"
#include "ui/screens/ContainerController.h"

// The buttons for note and photo of a page, in the title of the SidePanel or of an AnimatedPanel. They open the first
// note or photo of the page over the house, or create it.
class PageMedia : public Component {
public:
    void Show(const Page& page);
    bool IsOpen() const { return m_foto || (m_notes && m_notes->Host().Active); }  // note or photo covers the screen

    void OnStart() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    Projekt& Project() const;
    Ref<ProjectNote> Note() const;
    Ref<Media> Foto() const;
    void ShowIcons();
    void NotizButtonClicked();
    void FotoButtonClicked();
    void OpenFoto(Ref<Media> foto);

    ProgrammKontext m_page = ProgrammKontext::None;
    I18n_String m_title;
    Ref<ContainerController> m_notes;
    Ref<FotoSceneViewController> m_foto;
};
