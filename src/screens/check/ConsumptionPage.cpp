#include "screens/check/ConsumptionPage.h"

#include "data/ProjektStatus.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "screens/check/EnergyCheck.h"
#include "ui/Field.h"
#include "ui/I18nText.h"
#include "ui/controls/CustomInput.h"

REGISTER_COMPONENT(ConsumptionPage)

namespace {

constexpr std::size_t MOST = 6;  // periods shown; further ones stay stored

Many<Verbrauch>& Periods() { return EnergyCheck::Existing()->House().Anlage().Verbraeuche; }

}

void ConsumptionPage::OnCreate() {
    Find<Button>("ButtonAdd")->OnClick.Add(this, &ConsumptionPage::Add);
    Transaction::OnCommit.Add(this, [this](const Changes&) {
        if (Running()) Show();
    });
}

I18n_String ConsumptionPage::TitleOf(int number) {
    const std::string count = std::to_string(number);
    return {"Verbrauchsperiode " + count, "Consumption period " + count};
}

void ConsumptionPage::Show() {
    std::vector<Row> rows;
    for (Verbrauch& period : Periods()) {
        if (rows.size() == MOST) break;
        const auto old = std::ranges::find(m_rows, &period, [](const Row& row) { return row.Period.Raw(); });
        rows.push_back(old == m_rows.end() ? Row{&period, MakeRow(period)} : *old);
    }
    for (const Row& old : m_rows)
        if (std::ranges::find(rows, old.Shown, &Row::Shown) == rows.end()) Destroy(old.Shown);
    m_rows = std::move(rows);
    for (int i = 0; i < int(m_rows.size()); ++i) {
        const auto& [period, row] = m_rows[std::size_t(i)];
        row->MoveTo(i);
        row->Find<I18nText>("ButtonTitle/Title")->i18n_text = TitleOf(i + 1);
        row->Find<CustomInput>("Amount")->SetEinheit(period->Einheit());
    }
    Find("AddRow")->Active = m_rows.size() < MOST;
}

Ref<Object> ConsumptionPage::MakeRow(Verbrauch& period) {
    const Ref<Object> row = Scene::Create(*Load<Template>("Prefabs/GUI/ViewElements/Verbrauchsperiode"), Host());
    row->Get<Records>()->Show(period);
    row->Find<Button>("ButtonDelete")->OnClick.Add(this, [this, &period] { Delete(period); });
    return row;
}

void ConsumptionPage::Add() {
    Field::Try([this] {
        Transaction transaction;
        if (m_rows.empty())
            Verbrauch::Create(EnergyCheck::Existing()->House().Anlage());
        else
            Verbrauch::CreateNext(*m_rows.back().Period);
        SetStatus();
        transaction.Commit();
    });
}

void ConsumptionPage::Delete(Verbrauch& period) {
    if (period.TryDelete()) SetStatus();
}

void ConsumptionPage::SetStatus() {
    EnergyCheck::Existing()->House().Owner->Status->Verbrauchswerte_Bearbeitet =
        Periods().empty() ? Status::Teilweise : Status::Vollstaendig;
}
