#include "pdf/pdfTable.h"

#include "pdf/pdfException.h"

std::size_t pdfTableRow::Existing(int index) const {
    if (index < 0 || index >= columnsCount()) throw pdfBadColumnIndexException();
    return std::size_t(index);
}

pdfTableRow pdfTable::createRow() const {
    pdfTableRow row = tableHeader;
    for (pdfTableColumn& cell : row.m_cells) cell.columnValue.clear();
    return row;
}
