#include "editor/PlaceTool.h"

#include "base/ShownName.h"
#include "editor/AutoElements.h"
#include "model/heating/Heizung.h"
#include "view/Pick.h"

namespace {

// It fills the room, so it may be tapped anywhere there. Another one is placed on a wall.
bool TakesFussbodenheizung(const Raum& room) {
    return Heizung::FUSSBODEN_VORLAGE_ACTIVE && std::ranges::none_of(room.Heizkoerper(), &Heizung::IstFussbodenheizung);
}

}

void PlaceTool::Tap(const Finger& touch, bool) {
    const Picked met = Pick(touch.Ray, Only(Seen::Wand, Seen::Raum));
    if (!met) return;
    Wand* wall = met.As<Wand>();
    Raum& room = wall ? *wall->ParentRaum : *met.As<Raum>();
    if (*m_editor.Room != &room) {  // the template stays at hand for the next one
        m_editor.Choose(&room);
        m_editor.Screen->SelectInTree(room);
    }

    const Brimova_Bauteil kind = m_editor.AssetModus;
    const Vector3d point(Decimal(met.Point.x).Round(2), 0, Decimal(met.Point.z).Round(2));
    const Element* made = nullptr;
    if (wall)
        made = ErzeugeElement(m_editor, *wall, kind, AlongX(wall->Ausrichtung) ? point.x : point.z);
    else if (kind == Brimova_Bauteil::Heizung && TakesFussbodenheizung(room))
        made = ErzeugeFussbodenheizung(m_editor, room, point);
    if (!made) return;
    const std::string name = ShownName(room.Name).Text();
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
