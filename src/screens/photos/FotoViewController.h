#pragma once

#include "data/Media.h"
#include "ui/controls/FotoScroller.h"
#include "ui/popups/Deletion.h"
#include "ui/screens/NavigationController.h"

// Photos of the open project, one at a time and as large as the screen; a swipe leads to the next one. Who opens it
// deletes the photo when the user wants that.
class FotoViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/FotoView";
    Event<Ref<Media>> OnDeleteClicked;

    void Initialize(Ref<Media> image, ProgrammKontext kontext);  // begins with this one
    void ChangeLayout() override;
    void OnRightNavButtonClicked() override;

    static vec2 GetImageSize(const Media& foto);  // the whole photo fits on the canvas, and is not enlarged

    static inline const Deletion Fotos{{"das Foto", "the picture"}, {"Foto", "picture"}, {"Fotos", "pictures"}};

private:
    void SelectedImageChanged(int index);

    std::vector<Ref<Media>> m_KontextFotos;
    Ref<Media> m_image;  // the one that is seen
    Ref<FotoScroller> m_fotoScroller;
};
