#pragma once

#include <array>
#include <optional>
#include <string>

#include "engine/scene/Kind.h"

class Graphic;
class Layout;

// Distances at the four sides. In templates one number, "across down" or "left top right bottom".
struct Sides {
    float Left = 0, Top = 0, Right = 0, Bottom = 0;

    vec2 Sum() const { return {Left + Right, Top + Bottom}; }
    bool operator==(const Sides&) const = default;
};
template <>
struct FromText<Sides> {
    static bool Read(std::string_view text, Sides& sides, const Object* object);
};

// Makes a UI object of any object and places it: by shares of the parent, a distance and a size. Sizes are right
// whenever they are read, also while hidden: reading lays out what it needs.
class Rect : public Component, public Placement {
public:
    // Both parts are set together: panel->At = {5, panel->At->y}
    Property<vec2> AnchorMin{*this, &Rect::Changed, vec2(0.5f)};  // shares of the parent, from its lower left
    Property<vec2> AnchorMax{*this, &Rect::Changed, vec2(0.5f)};
    Property<vec2> Pivot{*this, &Rect::Changed, vec2(0.5f)};  // share of itself
    Property<vec2> At{*this, &Rect::Moved, vec2(0)};          // from the anchor to the pivot
    Property<vec2> Size{*this, &Rect::SizeChanged, vec2(0)};  // added to the span of the anchors

    float Width() { return Length(0); }
    float Height() { return Length(1); }
    // As wide and high as its layout or text wants to be, unless LayoutElement or a set size say otherwise.
    float PreferredWidth() { return Preferred(0); }
    float PreferredHeight() { return Preferred(1); }

    Area Box() { return {-*Pivot * vec2(Width(), Height()), {Width(), Height()}}; }  // in units from its pivot
    Area ScreenBox();                                                                // all of it, in pixels
    vec2 ToUnits(vec2 pixel);                                                        // from its pivot

    // As templates write it: "top-right", "fill-left" or four numbers. A word sets the pivot to match.
    void SetAnchor(std::string anchor);

    // The rect of an object, or none.
    static Rect* Of(const Object& object) { return static_cast<Rect*>(object.PlacedBy()); }
    static void Describe(Kind& kind);

    // --- For layouts and what is drawn
    struct Companions {
        class Canvas* Canvas = nullptr;
        class CanvasGroup* Group = nullptr;
        class ContentFitter* Fitter = nullptr;
        class Layout* Layout = nullptr;
        class LayoutElement* Element = nullptr;
        class Mask* Mask = nullptr;
        std::vector<Graphic*> Graphics;  // as written
        bool HearsSize = false;          // some component overrides OnRectChange
    };
    const Companions& With();  // on the same object; without those that are switched off
    float Length(int axis);    // 0 across, 1 up
    float Preferred(int axis);
    float Content(int axis);  // the same without a set size
    void Changed();           // its size, or what it wants, may be another one now
    void SetByLayout(int axis, float fromTopLeft, float length);
    // Lays out what has changed here and below, and collects the rects whose size is a new one.
    void LayOut(std::vector<Ref<Rect>>& resized, bool outerResized);

    void Settle() override;
    vec3 LocalPosition() override;
    void SetLocalPosition(vec3 position) override;
    void ParentChanged() override;
    void ChildrenChanged() override;
    void ComponentsChanged() override;

private:
    Rect* Parent() const;
    Layout* PlacedBy();  // the parent's layout, unless it takes no notice of this one
    bool Fits(int axis);
    void Moved();
    void SizeChanged();
    void ExpectLayout();
    void WriteAnchor(std::string anchor);
    void WriteAt(vec2 at);
    void WriteSize(vec2 size);
    void WritePivot(vec2 pivot);
    void WriteMargin(Sides margin);
    void WriteTurn(float degrees);
    void WriteScale(vec2 scale);
    void ApplyWritten();

    // What a template says, in whatever order.
    struct Written {
        std::optional<vec2> At, Size, Pivot;
        std::optional<Sides> Margin;
    } m_written;
    vec2 m_ownSize{0};  // set by template or code, not by a layout
    vec2 m_lastSize{0};

    // Each result holds for one state of all rects, by its number.
    struct Result {
        unsigned State = 0;
        float Value = 0;
    };
    std::array<Result, 2> m_length;
    vec2 m_place{0};
    unsigned m_placeState = 0;

    std::array<bool, 2> m_preferredIsOld{true, true};
    vec2 m_preferred{0};
    float m_preferredForWidth = 0;

    bool m_awaitsLayout = true;  // it or something below
    vec2 m_toldSize{-1};
    Companions m_companions;
    bool m_companionsAreOld = true;
};

// Base of the components that have a say in how a rect is placed or shown.
class RectPart : public Component {
public:
    virtual void Join(Rect::Companions& companions) = 0;

    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

protected:
    Rect& HostRect() const { return *Rect::Of(Host()); }
    void LayOut() { HostRect().Changed(); }
};
