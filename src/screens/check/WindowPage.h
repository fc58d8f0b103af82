#pragma once

#include "energy/Energiehaus.h"
#include "engine/ui/Rect.h"

class EnergyCheck;

// The windows of the present side that have one kind of glazing: whether there are any, and their area. Their number
// and sizes are entered in a WindowDialog.
class GlazingRows : public Component {
public:
    FensterTyp Glazing = FensterTyp::Einfach_Verglast;

    void Show();  // as the house has them

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    std::vector<WindowLine> Lines() const;
    bool SetLines(const std::vector<WindowLine>& lines);
    void Tick(bool ticked);
    void AreaEntered(double area);
    void SetArea(double area);
    void OpenDialog(const std::vector<WindowLine>& lines);

    Ref<EnergyCheck> m_check;
};

// Walks round the house and shows the windows of each side.
class WindowPage : public Component {
public:
    void Show();  // again when anything has changed

    void OnCreate() override;
    void OnDeactivate() override { m_shown = 0; }
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void Walk(int way);

    Ref<EnergyCheck> m_check;
    char m_shown = 0;  // the side that has been told about
};
