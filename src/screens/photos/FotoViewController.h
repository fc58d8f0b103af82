#pragma once

#include "screens/photos/FotoImage.h"
#include "ui/controls/FotoScroller.h"
#include "ui/popups/Deletion.h"
#include "ui/screens/NavigationController.h"

// Photos of a project, one at a time and as large as the screen; a swipe leads to the next one. Who opens it deletes
// the photo when the user wants that.
class FotoViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/FotoView";
    Event<Ref<Media>> OnDeleteClicked;

    void Initialize(Ref<Media> image, ProgrammKontext kontext);  // begins with this one
    void ChangeLayout() override;
    void OnRightNavButtonClicked() override;

    static inline const Deletion Fotos{{"das Foto", "the photo"}, {"Foto", "photo"}, {"Fotos", "photos"}};

private:
    void SelectedImageChanged(int index);

    std::vector<Ref<Media>> m_KontextFotos;
    std::vector<Ref<FotoImage>> m_images;  // one for each
    Ref<Media> m_image;                    // the one that is seen
    Ref<FotoImage> m_seen;
    Ref<FotoScroller> m_fotoScroller;
};
