#pragma once

#include "energy/Energiehaus.h"
#include "engine/ui/Rect.h"

// Content of the pop-up for the single windows of a side that have the same glazing: lines of equal ones with their
// number and size. Whoever shows it reads the lines when OK is clicked.
class WindowDialog : public Component {
public:
    Event<float> OnHeightChanged;  // it needs as much

    void Show(const Energiehaus& house, char side, std::vector<WindowLine> lines);
    const std::vector<WindowLine>& Lines() const { return m_lines; }

    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void AddRow();
    void Refresh();
    float Height() const;
    void AddOrRemove(std::size_t line);
    void EnterSize(std::size_t line, double WindowLine::*size, double entered);

    std::vector<WindowLine> m_lines;
    double m_widest = 0, m_longest = 0;  // m
};
