#pragma once

#include "engine/ui/Alignment.h"
#include "engine/ui/LayoutElement.h"

// Base of the layouts: places the children of its object, without those that are inactive or not `in-layout`. It sets
// their anchors, At and Size.
class Layout : public RectPart {
public:
    Property<Sides> Padding{*this, &Layout::Changed};

    // For Rect: sizes are worked out across first, then up, as heights may depend on widths.
    virtual float Wants(int axis) = 0;
    void Arrange(int axis);
    void Changed();
    bool Expect();  // places all children anew when needed; true if it was to do so anyway
    bool Places(Rect& child) const;

    void Join(Rect::Companions& companions) override { companions.Layout = this; }
    static void Describe(Kind& kind);

protected:
    virtual void Place(int axis, float room) = 0;
    std::vector<Rect*> Children() const;
    float Gap(float spacing) const;  // that is kept

private:
    std::array<bool, 2> m_isOld{true, true};
    std::array<vec2, 2> m_arrangedFor{};
};

// A row or column. Each child gets its preferred size; free room goes to those with `flex` or, with Expand, to all
// alike.
class LinearLayout : public Layout {
public:
    Property<float> Spacing{*this, &LinearLayout::Changed};
    Property<Alignment> Align{*this, &LinearLayout::Changed, Alignment::TopLeft};
    Property<bool> Expand{*this, &LinearLayout::Changed};
    Property<bool> Stretch{*this, &LinearLayout::Changed, true};  // across the axis

    float Wants(int axis) override;
    static void Describe(Kind& kind);

protected:
    virtual int Axis() const = 0;
    void Place(int axis, float room) override;
};

class HorizontalLayout : public LinearLayout {
    int Axis() const override { return 0; }
};

class VerticalLayout : public LinearLayout {
    int Axis() const override { return 1; }
};

// Cells of one size, filled row by row from the top left. Without a number of columns or rows, as many columns as fit;
// with one, cells of no width share the room.
class GridLayout : public Layout {
public:
    Property<vec2> Cell{*this, &GridLayout::Changed, vec2(100)};
    Property<vec2> Spacing{*this, &GridLayout::Changed, vec2(0)};
    Property<int> Columns{*this, &GridLayout::Changed};
    Property<int> Rows{*this, &GridLayout::Changed};

    float Wants(int axis) override;
    static void Describe(Kind& kind);

protected:
    void Place(int axis, float room) override;

private:
    int ColumnsFor(int count, float width) const;
};
