#pragma once

#include "energy/Energiehaus.h"
#include "screens/check/Page.h"

class EnergyCheck;

// The windows of the selected side that have one kind of glazing: a checkbox for whether there are any, and their area.
// Number and sizes are entered in a WindowDialog.
class GlazingRows : public Component {
public:
    FensterTyp Glazing = FensterTyp::Einfach_Verglast;

    void Show();  // reads the values from the house

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    std::vector<WindowLine> Lines() const;
    bool SetLines(const std::vector<WindowLine>& lines);
    void Tick(bool ticked);
    void AreaEntered(double area);
    void SetArea(double area);
    void OpenDialog(const std::vector<WindowLine>& lines);
    HouseSide Side() const;

    Ref<EnergyCheck> m_check;
};

// The page for windows: its buttons lead round the house, from side to side. A page with the context Dachfenster is for
// those in the roof.
class WindowPage : public Component {
public:
    void Show();  // call again after each change of house or side
    HouseSide Side() const;

    void OnCreate() override;
    void OnDeactivate() override { m_shown = 0; }
    static void Describe(Kind& kind) { kind.Requires<Page>(); }

private:
    void Walk(int step);
    bool IsForRoof() const { return Get<Page>()->Context == ProgrammKontext::Dachfenster; }

    Ref<EnergyCheck> m_check;
    char m_shown = 0;  // the side shown last, whose warning is not repeated
};
