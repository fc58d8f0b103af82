#include "editor/PlaceTool.h"

#include "editor/AutoElements.h"
#include "model/Wand.h"
#include "view/Pick.h"

void PlaceTool::Tap(const Finger& touch, bool) {
    const Picked met = Pick(touch.Ray, Only(Seen::Wand, Seen::Raum));
    if (!met) return;
    Wand* wall = met.As<Wand>();
    Raum& room = wall ? *wall->ParentRaum : *met.As<Raum>();
    if (*m_editor.Room != &room) m_editor.SelectRaum(room);
    if (!wall) return;

    const Brimova_Bauteil kind = m_editor.AssetModus;
    const Decimal along(AlongX(wall->Ausrichtung) ? met.Point.x : met.Point.z);
    if (!ErzeugeElement(m_editor, *wall, kind, along.Round(2))) return;
    const std::string name = room.Name;
    switch (kind) {
        case Brimova_Bauteil::Tuer:
            return m_editor.Tell({"Tür zum Raum " + name + " hinzugefügt", "Added door to room " + name});
        case Brimova_Bauteil::Fenster:
            return m_editor.Tell({"Fenster zum Raum " + name + " hinzugefügt", "Added window to room " + name});
        case Brimova_Bauteil::Heizung:
            return m_editor.Tell(
                {"Heizfläche zum Raum " + name + " hinzugefügt", "Added heat emitter to room " + name});
        case Brimova_Bauteil::None: break;
    }
}
