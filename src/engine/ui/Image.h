#pragma once

#include "engine/resources/Sprite.h"
#include "engine/resources/Svg.h"
#include "engine/ui/Graphic.h"

// Shows a sprite or, if none is set, a rectangle of plain colour. A sprite with a border is drawn in nine slices: the
// border keeps its width when the image is stretched.
class Image : public Graphic {
public:
    Property<std::shared_ptr<class Sprite>> Sprite{*this, &Image::Repaint};
    Property<bool> KeepAspect{*this, &Image::Repaint};
    Property<float> Fill{*this, &Image::Repaint, 1.0f};  // visible sector, clockwise from the top; 1 is all

    void Paint(Painter& painter) override;
    static void Describe(Kind& kind);
};

// Shows a whole texture, such as a photo.
class RawImage : public Graphic {
public:
    Property<std::shared_ptr<class Texture>> Texture{*this, &RawImage::Repaint};

    void Paint(Painter& painter) override;
    static void Describe(Kind& kind);
};

// Shows a vector icon, sharp in any size.
class Icon : public Graphic {
public:
    Property<std::shared_ptr<Svg>> Icon{*this, &Icon::Repaint};

    void Paint(Painter& painter) override;
    static void Describe(Kind& kind);
};
