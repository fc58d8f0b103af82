#pragma once

#include "data/Media.h"
#include "ui/screens/ViewController.h"

// One photo over a capture screen, with a bar of its own. The capture screen opens it, deletes the photo when the user
// wants that, and closes it:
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
    void FadeOut();  // and ends it

    void ChangeLayout() override;
    void OnBackNavButtonClicked() override { OnBackClicked.Raise(); }
    void OnRightNavButtonClicked() override;
    void OnRectChange() override { ChangeLayout(); }

private:
    Ref<Media> m_image;
};
