#pragma once

#include <array>
#include <optional>
#include <string>

#include "engine/scene/Kind.h"

class Graphic;
class Layout;

// Distances at the four sides, such as margins. Templates write one number for all sides, "horizontal vertical", or
// "left top right bottom".
struct Sides {
    float Left = 0, Top = 0, Right = 0, Bottom = 0;

    vec2 Sum() const { return {Left + Right, Top + Bottom}; }
    bool operator==(const Sides&) const = default;
};
template <>
struct FromText<Sides> {
    static bool Read(std::string_view text, Sides& sides, const Object* object);
};

// Where a rect is anchored in its parent. Templates write "top-right", "fill-left", or the four numbers of Min and Max.
struct Anchor {
    vec2 Min{0}, Max{0};        // from 0 to 1 in the parent
    std::optional<vec2> Pivot;  // set by words, not by numbers
};
template <>
struct FromText<Anchor> {
    static bool Read(std::string_view text, Anchor& anchor, const Object* object);
};

// Makes its object a UI object, and computes position and size in canvas units, relative to the parent. Sizes are
// always up to date, also while hidden: reading a size first does the layout on which it depends.
class Rect : public Component, public Placement {
public:
    // Vectors can only be assigned as a whole: panel->At = {5, panel->At->y}
    Property<vec2> AnchorMin{*this, &Rect::Changed, vec2(0.5f)};  // lower left, from 0 to 1 in the parent
    Property<vec2> AnchorMax{*this, &Rect::Changed, vec2(0.5f)};  // upper right, from 0 to 1 in the parent
    Property<vec2> Pivot{*this, &Rect::Changed, vec2(0.5f)};      // from 0 to 1 in the rect itself
    Property<vec2> At{*this, &Rect::Moved, vec2(0)};              // distance from the anchor to the pivot
    Property<vec2> Size{*this, &Rect::SizeChanged, vec2(0)};      // added to the distance between the anchors

    float Width() { return Length(0); }
    float Height() { return Length(1); }
    // The size that this rect asks of its parent's layout: as set by a LayoutElement, else by Size, else as its own
    // layout or text needs.
    float PreferredWidth() { return Preferred(0); }
    float PreferredHeight() { return Preferred(1); }

    Area Box() { return {-*Pivot * vec2(Width(), Height()), {Width(), Height()}}; }  // in canvas units from the pivot
    Area ScreenBox();                                                                // bounding box in pixels
    vec2 ToUnits(vec2 pixel);                                                        // in canvas units from the pivot

    void SetAnchor(const Anchor& anchor);
    void SetAnchor(std::string_view text) { SetAnchor(Parsed<Anchor>(text)); }  // as templates write it

    // The rect of an object, or none.
    static Rect* Of(const Object& object) { return static_cast<Rect*>(object.PlacedBy()); }
    static void Describe(Kind& kind);

    // --- For layouts and drawing
    struct Companions {
        class Canvas* Canvas = nullptr;
        class CanvasGroup* Group = nullptr;
        class ContentFitter* Fitter = nullptr;
        class Layout* Layout = nullptr;
        class LayoutElement* Element = nullptr;
        class Mask* Mask = nullptr;
        std::vector<Graphic*> Graphics;  // in the order of the template
        bool HandlesRectChange = false;  // some component overrides OnRectChange
    };
    const Companions& FindCompanions();  // enabled components on the same object; a canvas even if disabled
    float Length(int axis);              // axis 0: width, 1: height
    float Preferred(int axis);
    float Content(int axis);  // as Preferred, but ignores Size
    void Changed();           // call when the size or preferred size may have changed
    void SetByLayout(int axis, float fromTopLeft, float length);
    // Lays out this rect and its descendants, where something has changed. Adds those to `resized` whose size has
    // changed, if they have an OnRectChange to call.
    void LayOut(std::vector<Ref<Rect>>& resized, bool outerResized);

    void Settle() override;
    vec3 LocalPosition() override;
    void SetLocalPosition(vec3 position) override;
    void ParentChanged() override;
    void ChildrenChanged() override;
    void ComponentsChanged() override;

private:
    Rect* Parent() const;
    Layout* PlacedBy();  // the parent's layout if it places this rect, else null
    bool Fits(int axis);
    void Moved();
    void SizeChanged();
    void ExpectLayout();
    void WriteAnchor(Anchor anchor);
    void WriteAt(vec2 at);
    void WriteSize(vec2 size);
    void WritePivot(vec2 pivot);
    void WriteMargin(Sides margin);
    void WriteTurn(float degrees);
    void WriteScale(vec2 scale);
    void ApplyWritten();

    // Attributes of the template. They may come in any order, so each new one applies all of them again.
    struct Written {
        std::optional<vec2> At, Size, Pivot;
        std::optional<Sides> Margin;
    } m_written;
    vec2 m_ownSize{0};  // as set by the template or code, not by a layout
    vec2 m_lastSize{0};

    // A cached length. Outdated if State differs from g_state in Rect.cpp.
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

    bool m_awaitsLayout = true;  // this rect or a descendant needs LayOut()
    vec2 m_toldSize{-1};         // size at the last LayOut()
    Companions m_companions;
    bool m_companionsAreOld = true;
};

// Base class of components that affect how the rect on the same object is laid out or drawn.
class RectPart : public Component {
public:
    virtual void Join(Rect::Companions& companions) = 0;  // enters the component in its field of Companions

    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

protected:
    Rect& HostRect() const { return *Rect::Of(Host()); }
    void LayOut() { HostRect().Changed(); }
};
