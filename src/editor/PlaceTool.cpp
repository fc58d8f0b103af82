#include "editor/PlaceTool.h"

#include "base/ShownName.h"
#include "editor/AutoElements.h"
#include "model/Wand.h"
#include "view/Pick.h"

void PlaceTool::Tap(const TouchPoint& touch, bool) {
    const Picked picked = Pick(touch.Ray, Only(Seen::Wand, Seen::Raum));
    if (!picked) return;
    Wand* wall = picked.As<Wand>();
    if (const Picked generator = Pick(touch.Ray, Only(Seen::Waermeerzeuger)); generator && !wall)
        return m_editor.Screen->Select(*generator.HitRecord);
    Raum& room = wall ? *wall->ParentRaum : *picked.As<Raum>();
    if (*m_editor.Room != &room) {  // keeps the properties open, which show the preset of the next element
        m_editor.Choose(&room);
        m_editor.Screen->SelectInTree(room);
    }
    if (!wall) return m_editor.ShowInfo({"Zum Setzen eine Wand antippen", "Tap a wall to place it there"});

    const Brimova_Bauteil kind = m_editor.AssetModus;
    if (!ErzeugeElement(m_editor, *wall, kind, Decimal(AlongX(wall->Ausrichtung) ? picked.Point.x : picked.Point.z)))
        return;
    const std::string name = ShownName(room.Name).Text();
    switch (kind) {
        case Brimova_Bauteil::Tuer:
            return m_editor.ShowInfo({"Tür zum Raum " + name + " hinzugefügt", "Added door to room " + name});
        case Brimova_Bauteil::Fenster:
            return m_editor.ShowInfo({"Fenster zum Raum " + name + " hinzugefügt", "Added window to room " + name});
        case Brimova_Bauteil::Heizung:
            return m_editor.ShowInfo(
                {"Heizfläche zum Raum " + name + " hinzugefügt", "Added heat emitter to room " + name});
        case Brimova_Bauteil::None: break;
    }
}
