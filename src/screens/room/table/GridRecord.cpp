// The table rows that show a record. The cells in their templates name the values.
#include "reference/Typologie.h"
#include "screens/heating/PumpenFilter.h"
#include "screens/room/data/TypologieFilter.h"
#include "screens/room/table/GridRow.h"
#include "ui/Field.h"

class GridRecord : public GridRow {
public:
    void Show(const TreeViewChild& node) override {
        m_record = HouseNodes::RecordOf(node);
        if (m_record) Get<Records>()->Show(*m_record);
    }

    static void Describe(Kind& kind) {
        GridRow::Describe(kind);
        kind.Requires<Records>();
    }

protected:
    Ref<Record> m_record;
};
REGISTER_COMPONENT(GridRecord)

class GridBuilding : public GridRecord {
public:
    void Show(const TreeViewChild& node) override {
        GridRecord::Show(node);
        if (!m_record) return;
        const Typologie_Data& row = House().Current_Typologie();
        Find<Text>("Baualter/Value")->Text = TypologieFilter::Baualter(row).Text() + " (" + row.Kategorie + ")";
    }
    static void Describe(Kind& kind) {
        GridRecord::Describe(kind);
        kind.Method("Choose", &GridBuilding::Choose);
    }

private:
    Haus& House() const { return static_cast<Haus&>(*m_record); }
    void Choose() { TypologieFilter::Open(*this, House()); }
};
REGISTER_COMPONENT(GridBuilding)

class GridPump : public GridRecord {
public:
    static void Describe(Kind& kind) {
        GridRecord::Describe(kind);
        kind.Method("Choose", &GridPump::Choose);
    }

private:
    void Choose() { PumpenFilter::Open(*this, static_cast<Heizkreispumpe&>(*m_record)); }
};
REGISTER_COMPONENT(GridPump)
