#pragma once

#include "engine/ui/Rect.h"

// A preferred size; a negative length means that there is no preference. Templates write "-" for it, as in "80 -".
struct PreferredSize {
    float Width = -1, Height = -1;

    float Along(int axis) const { return axis == 0 ? Width : Height; }
    bool operator==(const PreferredSize&) const = default;
};
template <>
struct FromText<PreferredSize> {
    static bool Read(std::string_view text, PreferredSize& preferred, const Object* object);
};

// Tells the layout of the parent how to treat this object.
class LayoutElement : public RectPart {
public:
    Property<PreferredSize> Prefer{*this, &LayoutElement::LayOut};
    Property<float> Flex{*this, &LayoutElement::LayOut};  // share of the free space, relative to siblings
    Property<bool> InLayout{*this, &LayoutElement::InLayoutChanged, true};

    bool Sets(int axis) const { return Prefer->Along(axis) >= 0; }

    void Join(Rect::Companions& companions) override { companions.Element = this; }
    static void Describe(Kind& kind);

private:
    void InLayoutChanged();
};

enum class FitTo { None, Width, Height, Both };

// Makes the rect on the same object as large as its content: the children in its layout, or its text.
class ContentFitter : public RectPart {
public:
    Property<FitTo> Fit{*this, &ContentFitter::LayOut};
    Property<vec2> Least{*this, &ContentFitter::LayOut, vec2(0)};  // minimum size

    bool Fits(int axis) const { return *Fit == FitTo::Both || *Fit == (axis == 0 ? FitTo::Width : FitTo::Height); }

    void Join(Rect::Companions& companions) override { companions.Fitter = this; }
    static void Describe(Kind& kind);
};
