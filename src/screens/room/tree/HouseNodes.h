#pragma once

#include <unordered_set>

#include "base/EnumClasses.h"
#include "ui/tree/TreeView.h"

class Haus;
class Raum;
class Record;

// The nodes of the room tree: building, heat generator, and below them all storeys with their rooms, or all heating
// circuits with the rooms that they heat. A node has the identifier of its record; one that only groups others has that
// of the room or circuit to which they belong, and IsTitle.
namespace HouseNodes {

enum class ListType { Etagen, Heizkreise };

// Brings the tree in line with the house, below its rooms only where these have changed. Nodes of what is still there
// stay, open or closed. New ones answer taps by calling `clicked`.
using Rooms = std::unordered_set<const Raum*>;
void Update(TreeView& tree, const Haus& house, ListType type, const Rooms& changed,
            const std::function<void(TreeView::Node)>& clicked);

Ref<Record> RecordOf(const TreeViewChild& node);  // none for groups
BrimovaElementType KindOf(const TreeViewChild& node);

// That of a record, below the given room if it is there; none if the list doesn't have it.
TreeView::Node Find(const TreeView& tree, const Record& record, const Record* room);

}
