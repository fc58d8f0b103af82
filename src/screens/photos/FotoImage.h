#pragma once

#include "data/Media.h"
#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"

// A photo, scaled down to fit the canvas below the navigation bar. Memory holds one large photo at a time: the one in
// view is loaded in high resolution, all others show their preview.
class FotoImage : public Component {
public:
    void Show(Ref<Media> foto);
    void SetInView(bool inView);  // true when the photo comes into view; false returns to the preview
    void Fit();                   // scales the photo to the current canvas

    static void Describe(Kind& kind);

private:
    void ShowSmall();
    Routine ShowLarge();

    Ref<Media> m_foto;
    RoutineHandle m_loading;
};
