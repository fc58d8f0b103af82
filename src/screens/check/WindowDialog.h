#pragma once

#include "energy/Energiehaus.h"
#include "engine/ui/Rect.h"

// Content of the pop-up in which the user enters the single windows of a side that share a glazing. A line stands for
// equal windows, with their number and size. The caller reads the lines when OK is clicked.
class WindowDialog : public Component {
public:
    Event<float> OnHeightChanged;  // the height that the content needs now

    void Show(const Energiehaus& house, HouseSide side, std::vector<WindowLine> lines);
    const std::vector<WindowLine>& Lines() const { return m_lines; }

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    void AddRow();
    void Refresh();
    float Height() const;
    void AddOrRemove(std::size_t line);
    void EnterSize(std::size_t line, double WindowLine::*size, double entered);

    std::vector<WindowLine> m_lines;
    double m_widest = 0, m_longest = 0;  // limits for width and height, in m
};
