#include "core/VersionUpdate.h"

std::string VersionUpdate::GetChanges() const {
    std::string text;
    for (const std::string& change : Changes) text += (text.empty() ? "\n• " : "\n\n• ") + change;
    return text + "\n";
}

const std::vector<VersionUpdate>& VersionUpdate::GetUpdates() {
    static const std::vector<VersionUpdate> UPDATES{
        {"1.0.1",
         "26.07.2016",
         {"App-Version ist unter Einstellungen -> Informationen einsehbar",
          "Fehler bei der Anzeige einiger Texturen wurden beseitigt", "Verbesserungen am Demo-Projekt"}},
        {"1.0.2",
         "31.08.2016",
         {"Cloud-Synchronisation wurde optimiert und beschleunigt", "Gebäudetypologien wurden überarbeitet",
          "Heizkörper können automatisch aus unbeheizten Räumen entfernt werden",
          "Fehler bei der Anzeige der Tabellenansicht wurden beseitigt", "Allgemeine Fehlerbehebungen"}},
        {"1.0.3",
         "22.09.2016",
         {"Beseitigung eines Fehlers, der in speziellen Fällen bei der Bemaßung von Wänden auftreten konnte",
          "Größe der Benutzeroberfläche kann in den Einstellungen angepasst werden"}},
        {"1.0.4",
         "28.09.2016",
         {"Beseitigung eines Fehlers, durch den Raumdaten fehlerhaft in die Cloud übertragen wurden"}},
        {"1.0.5", "30.09.2016", {"Beseitigung eines Anzeigefehlers bei Geräten mit hoher Auflösung"}},
        {"1.1.0",
         "12.12.2016",
         {"Ab sofort kann pro Haus eine Kelleretage erfasst werden",
          "Räume können zusätzlich in 0,5m-Schritten erfasst werden", "Überarbeitung der Benutzeroberfläche",
          "Allgemeine Fehlerbehebungen"}},
        {"1.1.1", "24.04.2017", {"Funktion zum Löschen einer kompletten Etage wurde hinzugefügt"}},
        {"2.0.0",
         "23.05.2017",
         {"3D Daten sind mit dem CAD synchronisierbar", "Umstellung auf den neuen Nimbrel und die Projektverwaltung"}},
        {"2.0.1", "25.10.2017", {"Skalieren von Türen und Fenstern in 3D", "Demoprojekt", "Allgemeine Fehlerbehebung"}},
        {"2.2.2", "13.03.2024", {"Anpassungen an Store Richtlinien"}},
    };
    return UPDATES;
}
