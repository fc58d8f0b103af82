#pragma once

#include "screens/photos/FotoImage.h"
#include "ui/controls/FotoScroller.h"
#include "ui/popups/Deletion.h"
#include "ui/screens/NavigationController.h"

// Shows the photos of a project one at a time, over the whole screen. A swipe leads to the next photo. The caller
// deletes the photo on OnDeleteClicked.
class FotoViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/FotoView";
    Event<Ref<Media>> OnDeleteClicked;

    void Initialize(Ref<Media> image, ProgrammKontext kontext);  // begins with `image`
    void ChangeLayout() override;
    void OnRightNavButtonClicked() override;

    static inline const Deletion Fotos{{"das Foto", "the photo"}, {"Foto", "photo"}, {"Fotos", "photos"}};

private:
    void SelectedImageChanged(int index);

    std::vector<Ref<Media>> m_KontextFotos;
    std::vector<Ref<FotoImage>> m_images;  // one for each of m_KontextFotos
    Ref<Media> m_image;                    // the photo in view
    Ref<FotoImage> m_seen;                 // shows m_image
    Ref<FotoScroller> m_fotoScroller;
};
