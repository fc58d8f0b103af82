#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "pdf/Predefined.h"

// A table with borders, to be filled and then added to a page:
//
//     pdfTable table;
//     table.tableHeader.addColumn({"Pos.", predefinedAlignment::csRight, 40});
//     pdfTableRow row = table.createRow();
//     row[0].columnValue = "1";
//     table.addRow(row);
//     page.addTable(table, 50, 700);
//
// Texts below the titles need Printable(): otherwise those with a euro sign or a dash are cut even if they fit, and a
// line break moves the first line into the row above.

struct pdfTableColumn {
    std::string columnValue;  // a column title can have two lines
    predefinedAlignment columnAlign = predefinedAlignment::csLeft;
    int columnSize = 0;  // width in points, without borders
    int fontSize = 0;    // 0: font size of the row
};

class pdfTableRow {
public:
    pdfTableColumn& operator[](int index) { return m_cells[Existing(index)]; }
    const pdfTableColumn& operator[](int index) const { return m_cells[Existing(index)]; }
    int columnsCount() const { return int(m_cells.size()); }
    auto begin() const { return m_cells.begin(); }
    auto end() const { return m_cells.end(); }

protected:
    friend class pdfTable;
    std::size_t Existing(int index) const;  // throws pdfBadColumnIndexException

    std::vector<pdfTableColumn> m_cells;
};

// The titles of the columns, with the width and the alignment of the cells below.
class pdfTableHeader : public pdfTableRow {
public:
    void addColumn(pdfTableColumn column) { m_cells.push_back(std::move(column)); }
};

struct pdfTableRowStyle {
    predefinedFont font = predefinedFont::csHelvetica;
    int fontSize = 10;
    predefinedColor fontColor = predefinedColor::csBlack;
    predefinedColor backgroundColor = predefinedColor::csWhite;
};

class pdfTable {
public:
    static constexpr int cellpadding = 5;

    pdfTableRow createRow() const;  // a row with an empty cell for each column, for addRow
    void addRow(pdfTableRow row) { m_rows.push_back(std::move(row)); }
    pdfTableRow& operator[](int index) { return m_rows.at(std::size_t(index)); }
    int rowsCount() const { return int(m_rows.size()); }
    auto begin() const { return m_rows.begin(); }
    auto end() const { return m_rows.end(); }

    pdfTableHeader tableHeader;
    pdfTableRowStyle tableHeaderStyle, rowStyle;
    std::optional<pdfTableRowStyle> alternateRowStyle;  // of every second row
    int borderSize = 1;
    predefinedColor borderColor = predefinedColor::csBlack;

private:
    std::vector<pdfTableRow> m_rows;
};
