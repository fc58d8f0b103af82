#pragma once

#include "engine/ui/Alignment.h"
#include "engine/ui/LayoutElement.h"

// Base class of layouts: places the children of its object by setting their anchors, At and Size. Ignores children that
// are inactive or have in-layout="false".
class Layout : public RectPart {
public:
    Property<Sides> Padding{*this, &Layout::Changed};

    // --- For Rect. Axis 0 is the width, axis 1 the height. Widths are computed first, as heights may depend on them.
    virtual float PreferredLength(int axis) = 0;
    void Arrange(int axis);  // places the children if anything has changed
    void Changed();
    bool Invalidate();  // lets the next Arrange() place the children; true if it would have done so anyway
    bool Places(Rect& child) const;

    void Join(Rect::Companions& companions) override { companions.Layout = this; }
    static void Describe(Kind& kind);

protected:
    virtual void Place(int axis, float room) = 0;
    std::vector<Rect*> Children() const;
    float Gap(float spacing) const;  // the spacing to use: 1 becomes at least a pixel

private:
    std::array<bool, 2> m_isOld{true, true};
    std::array<vec2, 2> m_arrangedFor{};
};

// A row or column. Each child gets its preferred size. Free space is shared among the children with `flex` or, if there
// are none and Expand is set, equally among all.
class LinearLayout : public Layout {
public:
    Property<float> Spacing{*this, &LinearLayout::Changed};
    Property<Alignment> Align{*this, &LinearLayout::Changed, Alignment::TopLeft};
    Property<bool> Expand{*this, &LinearLayout::Changed};
    Property<bool> Stretch{*this, &LinearLayout::Changed, true};  // whether children fill the other axis

    float PreferredLength(int axis) override;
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

// A grid of equal cells, filled row by row from the top left. If neither Columns nor Rows is set, there are as many
// columns as fit. If the cell width is 0, the columns share the available width.
class GridLayout : public Layout {
public:
    Property<vec2> Cell{*this, &GridLayout::Changed, vec2(100)};
    Property<vec2> Spacing{*this, &GridLayout::Changed, vec2(0)};
    Property<int> Columns{*this, &GridLayout::Changed};
    Property<int> Rows{*this, &GridLayout::Changed};

    float PreferredLength(int axis) override;
    static void Describe(Kind& kind);

protected:
    void Place(int axis, float room) override;

private:
    int ColumnsFor(int count, float width) const;
};
