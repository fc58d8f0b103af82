#pragma once

#include "base/I18n.h"
#include "energy/Verbrauch.h"
#include "engine/scene/Component.h"

// The rows of the consumption page: one for each of the first six periods and, while there are fewer, one to add. Rows
// stay with their period, open or closed.
class UsagePage : public Component {
public:
    static I18n_String TitleOf(int number);  // of a period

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
