#pragma once

#include "data/Transaction.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "screens/room/tree/HouseNodes.h"
#include "ui/Field.h"

// A row of the table. It stands beside one node of the tree after the other, as they come into view.
class GridRow : public Component {
public:
    virtual void Show(const TreeViewChild& node) = 0;

    static void Describe(Kind& kind) { kind.Brings<HorizontalLayout>(); }
};

// One whose cells name the values of its record.
class GridRecord : public GridRow {
public:
    void Show(const TreeViewChild& node) override {
        if (const Ref<Record> record = HouseNodes::RecordOf(node)) Get<Records>()->Show(*record);
    }

    static void Describe(Kind& kind) {
        GridRow::Describe(kind);
        kind.Brings<Records>();
    }
};

// One with the values of a record. Edit binds its cells to them, Update shows what follows from them.
template <class Of>
class GridDataRow : public GridRow {
public:
    void Show(const TreeViewChild& node) override {
        m_record = dynamic_cast<Of*>(HouseNodes::RecordOf(node).Raw());
        if (!m_record) return;
        Edit(*m_record);
        Update(*m_record);
    }
    void OnCreate() override {
        Transaction::OnCommit.Add(this, [this] {
            if (m_record) Update(*m_record);
        });
    }

protected:
    virtual void Edit(Of&) {}
    virtual void Update(const Of&) {}
    void Write(const std::string& cell, const std::string& text) {
        Find<Text>(cell + (TryFind(cell + "/Value") ? "/Value" : "/Text"))->Text = text;
    }

    Ref<Of> m_record;
};
