#pragma once

#include <unordered_set>

#include "base/EnumClasses.h"
#include "ui/tree/TreeView.h"

class Haus;
class Raum;
class Record;

// Makes the nodes of the room tree: the building, its heat generator, and either all storeys with their rooms or all
// heating circuits with the rooms that they heat. A node has the identifier of its record. A group has IsTitle, and the
// identifier of the record to which it belongs.
namespace HouseNodes {

enum class ListType { Etagen, Heizkreise };

using Rooms = std::unordered_set<const Raum*>;
// Updates the tree to the current house, below rooms only if they are in `changed`. Nodes of records that still exist
// stay, open or closed. New nodes call `clicked` when the user taps them.
void Update(TreeView& tree, const Haus& house, ListType type, const Rooms& changed,
            const std::function<void(TreeView::Node)>& clicked);

Ref<Record> RecordOf(const TreeViewChild& node);  // null for groups
BrimovaElementType KindOf(const TreeViewChild& node);

// The node of a record: that below `room` if there is one, else any; null if the tree does not have the record.
TreeView::Node Find(const TreeView& tree, const Record& record, const Record* room);

}
