#pragma once

#include "engine/ui/Rect.h"

// A wanted size; below 0 it is open. In templates "80 -".
struct WantedSize {
    float Width = -1, Height = -1;

    float Along(int axis) const { return axis == 0 ? Width : Height; }
    bool operator==(const WantedSize&) const = default;
};
template <>
struct FromText<WantedSize> {
    static bool Read(std::string_view text, WantedSize& wanted, const Object* object);
};

// What an object wants from the layout of its parent.
class LayoutElement : public RectPart {
public:
    Property<WantedSize> Prefer{*this, &LayoutElement::LayOut};
    Property<float> Flex{*this, &LayoutElement::LayOut};  // its share of the free room
    Property<bool> InLayout{*this, &LayoutElement::InLayoutChanged, true};

    bool Sets(int axis) const { return Prefer->Along(axis) >= 0; }

    void Join(Rect::Companions& companions) override { companions.Element = this; }
    static void Describe(Kind& kind);

private:
    void InLayoutChanged();
};

enum class FitTo { None, Width, Height, Both };

// Makes a rect as large as its layout or text wants.
class ContentFitter : public RectPart {
public:
    Property<FitTo> Fit{*this, &ContentFitter::LayOut};
    Property<vec2> Least{*this, &ContentFitter::LayOut, vec2(0)};  // but no smaller than this

    bool Fits(int axis) const { return *Fit == FitTo::Both || *Fit == (axis == 0 ? FitTo::Width : FitTo::Height); }

    void Join(Rect::Companions& companions) override { companions.Fitter = this; }
    static void Describe(Kind& kind);
};
