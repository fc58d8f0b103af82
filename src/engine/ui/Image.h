#pragma once

#include "engine/resources/Sprite.h"
#include "engine/resources/Svg.h"
#include "engine/ui/Graphic.h"

// A sprite, or a plain rectangle without one. Sprites with a border are sliced: the border keeps its width.
class Image : public Graphic {
public:
    Property<std::shared_ptr<class Sprite>> Sprite{*this, &Image::Repaint};
    Property<bool> KeepAspect{*this, &Image::Repaint};
    Property<float> Fill{*this, &Image::Repaint, 1.0f};  // the part of a full turn that is seen, clockwise from the top

    void Paint(Painter& painter) override;
    static void Describe(Kind& kind);
};

// A whole texture, such as a photo.
class RawImage : public Graphic {
public:
    Property<std::shared_ptr<class Texture>> Texture{*this, &RawImage::Repaint};

    void Paint(Painter& painter) override;
    static void Describe(Kind& kind);
};

// A vector icon, sharp in any size.
class Icon : public Graphic {
public:
    Property<std::shared_ptr<Svg>> Icon{*this, &Icon::Repaint};

    void Paint(Painter& painter) override;
    static void Describe(Kind& kind);
};
