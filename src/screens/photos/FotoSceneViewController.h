#pragma once

#include "data/Media.h"
#include "ui/screens/ViewController.h"

// Shows one photo over a capture scene, with its own navigation bar. The capture screen opens the viewer as below,
// closes it on OnBackClicked, and deletes the photo on OnDeleteClicked.
//     m_foto = ViewController::Create<FotoSceneViewController>(Host());
//     m_foto->Initialize(foto);
//     m_foto->FadeIn();
class FotoSceneViewController : public ViewController {
public:
    static constexpr const char* View = "SceneViews/FotoSceneView";
    Event<> OnBackClicked;
    Event<Ref<Media>> OnDeleteClicked;

    void Initialize(Ref<Media> image);
    void FadeIn();
    void FadeOut();  // slides the viewer out, then destroys it

    void ChangeLayout() override;
    void OnBackNavButtonClicked() override { OnBackClicked.Raise(); }
    void OnRightNavButtonClicked() override;
    void OnRectChange() override { ChangeLayout(); }

private:
    Ref<Media> m_image;
};
