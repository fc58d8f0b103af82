#include "screens/heating/PumpenFilter.h"
#include "screens/room/data/TypologieFilter.h"
#include "screens/room/table/GridRow.h"
#include "ui/Field.h"

// The table row of a record. The cells in its template name the values.
class GridRecord : public GridRow {
public:
    void Show(const TreeViewChild& node) override {
        m_record = HouseNodes::RecordOf(node);
        if (m_record) Get<Records>()->Show(*m_record);
    }

    static void Describe(Kind& kind) {
        GridRow::Describe(kind);
        kind.Requires<Records>();
        kind.Method("ChooseTypologie", &GridRecord::ChooseTypologie);
        kind.Method("ChoosePump", &GridRecord::ChoosePump);
    }

private:
    void ChooseTypologie() { TypologieFilter::Open(*this, dynamic_cast<Haus&>(*m_record)); }
    void ChoosePump() { PumpenFilter::Open(*this, dynamic_cast<Heizkreispumpe&>(*m_record)); }

    Ref<Record> m_record;
};
REGISTER_COMPONENT(GridRecord)
