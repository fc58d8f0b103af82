#pragma once

#include "data/Media.h"
#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"

// A photo as large as the canvas allows below the bar, but never larger than it is. It is sharp while it is looked at;
// else its small picture has to do, so that memory holds one large photo at a time.
class FotoImage : public Component {
public:
    void Show(Ref<Media> foto);
    void LookAt(bool looking);
    void Fit();  // into the canvas as it is now

    static void Describe(Kind& kind);

private:
    void ShowSmall();
    Routine ShowLarge();

    Ref<Media> m_foto;
    Started m_loading;
};
