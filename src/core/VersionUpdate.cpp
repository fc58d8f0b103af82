#include "core/VersionUpdate.h"

std::string VersionUpdate::GetChanges() const {
    std::string text;
    for (const I18n_String& change : Changes) text += (text.empty() ? "\n• " : "\n\n• ") + change.Text();
    return text + "\n";
}

const std::vector<VersionUpdate>& VersionUpdate::GetUpdates() {
    static const std::vector<VersionUpdate> UPDATES{
        {"1.0.1",
         "26.07.2016",
         {{"App-Version ist unter Einstellungen -> Über die App einsehbar",
           "The app version is shown under Settings -> About the app"},
          {"Fehler bei der Anzeige einiger Texturen wurden beseitigt", "Some textures are shown correctly again"},
          {"Verbesserungen am Demo-Projekt", "Improvements to the demo project"}}},
        {"1.0.2",
         "31.08.2016",
         {{"Cloud-Synchronisation wurde optimiert und beschleunigt",
           "Cloud synchronisation was improved and is faster"},
          {"Gebäudetypologien wurden überarbeitet", "Building typologies were revised"},
          {"Heizkörper können automatisch aus unbeheizten Räumen entfernt werden",
           "Radiators can be removed automatically from unheated rooms"},
          {"Fehler bei der Anzeige der Tabellenansicht wurden beseitigt", "The table view is shown correctly again"},
          {"Allgemeine Fehlerbehebungen", "General bug fixes"}}},
        {"1.0.3",
         "22.09.2016",
         {{"Beseitigung eines Fehlers, der in speziellen Fällen bei der Bemaßung von Wänden auftreten konnte",
           "Fixed an error that could occur in special cases when entering wall lengths"},
          {"Größe der Benutzeroberfläche kann in den Einstellungen angepasst werden",
           "The display size can be changed in the settings"}}},
        {"1.0.4",
         "28.09.2016",
         {{"Beseitigung eines Fehlers, durch den Raumdaten fehlerhaft in die Cloud übertragen wurden",
           "Fixed an error that sent wrong room data to the cloud"}}},
        {"1.0.5",
         "30.09.2016",
         {{"Beseitigung eines Anzeigefehlers bei Geräten mit hoher Auflösung",
           "Fixed a display error on devices with a high resolution"}}},
        {"1.1.0",
         "12.12.2016",
         {{"Ab sofort kann pro Haus eine Kelleretage erfasst werden",
           "One cellar floor can now be captured for each house"},
          {"Räume können zusätzlich in 0,5-m-Schritten erfasst werden", "Rooms can also be captured in steps of 0,5 m"},
          {"Überarbeitung der Benutzeroberfläche", "Revised user interface"},
          {"Allgemeine Fehlerbehebungen", "General bug fixes"}}},
        {"1.1.1",
         "24.04.2017",
         {{"Funktion zum Löschen einer kompletten Etage wurde hinzugefügt", "A whole floor can be deleted"}}},
        {"2.0.0",
         "23.05.2017",
         {{"3D-Daten sind mit dem CAD synchronisierbar", "3D data can be synchronised with the CAD"},
          {"Umstellung auf den neuen Nimbrel und die Projektverwaltung",
           "Works with the new Nimbrel and its project management"}}},
        {"2.0.1",
         "25.10.2017",
         {{"Skalieren von Türen und Fenstern in 3D", "Doors and windows can be resized in 3D"},
          {"Demoprojekt", "Demo project"},
          {"Allgemeine Fehlerbehebung", "General bug fixes"}}},
        {"2.2.2", "13.03.2024", {{"Anpassungen an Store-Richtlinien", "Adapted to store guidelines"}}},
    };
    return UPDATES;
}
