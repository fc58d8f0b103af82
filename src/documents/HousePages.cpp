#include "documents/HousePages.h"

#include "base/Numbers.h"

using enum predefinedColor;

namespace {

constexpr int LEFT = PageLayout::MarginLeft, RIGHT = PageLayout::Right, MIDDLE = PageLayout::Middle;

std::string Metres(const Decimal& value) { return Numbers::DoubleToString(double(value.Round(2)), "0.##"); }

// Draws one or two captions with their values, and a line below them.
void DrawRow(PageLayout& page, int row, const std::string& caption, const std::string& value,
             const std::string& caption2 = "", const std::string& value2 = "") {
    const std::tuple<const std::string&, int, int> texts[] = {{caption, LEFT, value.empty() ? MIDDLE - 5 : MIDDLE - 65},
                                                              {value, MIDDLE - 60, caption2.empty() ? RIGHT : MIDDLE},
                                                              {caption2, MIDDLE, RIGHT - 65},
                                                              {value2, RIGHT - 60, RIGHT}};
    for (const auto& [text, x, to] : texts)
        if (!text.empty()) page.Text(text, x, row, 12, false, csBlack, to);
    page.Rule(row);
}

}

void DrawGebaeudedaten_Vorgaben(PageLayout& page, const HouseFacts& house) {
    page.Text("Gebäudedaten", LEFT, 5, 14, true, csBlack);
    page.DrawSingleRectangle(7, "Normvorgaben", "Gebäude");
    page.DrawSingleRectangle(9, "Temperaturen");
    DrawRow(page, 10, "Außentemperatur:", "-10 °C", "Jahresmittel Außentemperatur: ", "8 °C");
    DrawRow(page, 11, "Außentemperaturkorrektur:", "0 K");
    DrawRow(page, 12, "Norm-Außentemperatur:", "-10 °C", "Innentemperatur gemäß", "Norm");

    page.DrawSingleRectangle(16, "Freie Eingaben", "Gebäude");
    page.DrawSingleRectangle(18, "Bauteile");
    DrawRow(page, 19, "Gebäudetyp: " + house.Gebaeudetyp, "", "Baujahr: ", std::to_string(house.Baujahr));
    DrawRow(page, 20, "Typologie: " + house.Baualter, "");

    page.DrawSingleRectangle(22, "Geometrie");
    DrawRow(page, 23, "Breite:", Metres(house.Breite) + " m", "Geschosszahl: ", std::to_string(house.Geschosse));
    DrawRow(page, 24, "Länge:", Metres(house.Laenge) + " m", "Gebäudehöhe:", Metres(house.Geschosse * 2.7_d) + " m");
    DrawRow(page, 25, "Grundfläche (Gesamt):", Metres(house.Laenge * house.Breite) + " m²");
    DrawRow(page, 26, "berührter Umfang:", Metres(house.Umfang) + " m");
}

void DrawGebaeudeZusammenstellung(PageLayout& page) {
    page.Text("Gebäudezusammenstellung", LEFT, 5, 14, true);
    page.DrawSingleRectangle(7, "Wärmeverluste", "Gebäude");
    page.DrawSingleRectangle(15, "Gebäudeheizlast");
    page.DrawSingleRectangle(19, "Spezifische Werte");

    const struct {
        int row;
        std::string caption;
        int size;
        bool bold;
        const char* unit;
        bool boldValue;
    } rows[] = {
        {8, "Transmissionswärmeverluste (nach außen)       T,Geb", 11, true, "W", true},
        {9, "Mindest - Luftwechsel:", 12, false, "W", false},
        {10, "natürliche Infiltration:", 12, false, "W", false},
        {11, "mech. infiltrierter Volumenstrom:", 12, false, "W", false},
        {12, "Lüftungswärmeverluste" + std::string(22, ' ') + "V, Geb", 11, true, "W", true},
        {16, "Norm - Heizlast", 11, true, "W", true},
        {20, "Netto - Heizlast / beheiztes Gebäude", 11, false, "W", false},
        {21, "Netto - Heizlast / beheiztes Gebäudevolumen", 11, false, "W/m³", false},
        {22, "Wärmeübertragende Umfassungsfläche", 11, false, "m²", false},
        {23, "Wärmeübertragende Umfassungsfläche", 11, false, "m²", true},
        {24, "Spezifischer Transmissionswärmeverlust", 11, false, "W/(m²K)", true},
    };
    for (const auto& [row, caption, size, bold, unit, boldValue] : rows) {
        page.Text(caption, LEFT, row, size, bold);
        page.Text(std::string("- ") + unit, RIGHT - 50, row, 12, boldValue, csNoColor, PageLayout::Width);
        if (row != 8) page.Rule(row);
    }
}

// Columns are as wide as their titles need, in points. The column with the names of rooms gets all remaining space.
void DrawRaumListe_Vereinbarung(pdfTable& table) {
    table.borderSize = 1;
    table.borderColor = csBlack;
    table.tableHeaderStyle.fontSize = 8;
    constexpr std::pair<const char*, int> COLUMNS[] = {{"Wohneinheiten /\nGeschoss", 68}, {"WE / GS", 43},
                                                       {"Raum-Nr. / -Name", 240},         {"Innen-Temp", 54},
                                                       {"Mindest-\nLuftwechsel", 53},     {"Wiederauf-\nheizzeit", 51}};
    for (const auto& [title, width] : COLUMNS) table.tableHeader.addColumn({title, predefinedAlignment::csLeft, width});
}
