#pragma once

#include "base/I18n.h"
#include "energy/Verbrauch.h"
#include "engine/scene/Component.h"

// The page for the building's consumption: a row for each of the first six periods and, while there are fewer, a row
// that adds one. A row stays with its period, and so remains open or closed.
class ConsumptionPage : public Component {
public:
    static I18n_String TitleOf(int number);  // title of a consumption period; the first has number 1

    void OnCreate() override;
    void OnActivate() override { Show(); }

private:
    struct Row {
        Ref<Verbrauch> Period;
        Ref<Object> Shown;
    };

    void Show();
    Ref<Object> MakeRow(Verbrauch& period);
    void Add();
    void Delete(Verbrauch& period);
    void SetStatus();

    std::vector<Row> m_rows;
};
