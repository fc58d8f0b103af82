#include "screens/room/tree/HouseNodes.h"

#include "base/ShownName.h"
#include "engine/resources/Load.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/HeizkreisRaum.h"
#include "model/heating/Heizkreispumpe.h"
#include "model/heating/Heizung.h"

using Type = BrimovaElementType;
using Node = TreeView::Node;

namespace {

struct Look {
    Type NodeType;
    I18n_String Title;
    const char* Icon;
};

// Makes new nodes, all with the same click handler.
class NodeFactory {
public:
    explicit NodeFactory(std::function<void(Node)> clicked) : m_clicked(std::move(clicked)) {}
    Node Make(const Look& look, const Guid& id, bool closed, bool group) const {
        const auto node = std::make_shared<TreeViewChild>();
        node->ObjectID = id;
        node->ObjectTypeID = int(look.NodeType);
        node->IsTitle = group;
        if (closed) node->Close(false);
        if (!group) node->OnClicked.Add(node.get(), m_clicked);
        return node;
    }

private:
    std::function<void(Node)> m_clicked;
};

// Updates the nodes below a parent, one after the other. Existing nodes are reused; the destructor deletes those that
// Next has not returned.
class NodesBelow {
public:
    NodesBelow(Node parent, const NodeFactory& maker) : m_parent(std::move(parent)), m_maker(maker) {}
    ~NodesBelow() {
        while (m_parent->Children().size() > m_count) m_parent->Children().back()->Delete();
    }

    Node Next(const Look& look, const Guid& id, bool closed = false) { return Next(look, id, closed, false); }
    Node NextGroup(const Look& look, const Guid& owner, bool closed) { return Next(look, owner, closed, true); }

private:
    Node Next(const Look& look, const Guid& id, bool closed, bool group) {
        const auto& children = m_parent->Children();
        const auto known =
            std::find_if(children.begin() + std::ptrdiff_t(m_count), children.end(), [&](const Node& node) {
                return node->ObjectID == id && node->IsTitle == group && node->ObjectTypeID == int(look.NodeType);
            });
        Node node = known == children.end() ? m_maker.Make(look, id, closed, group) : *known;
        if (known != children.begin() + std::ptrdiff_t(m_count) || known == children.end())
            m_parent->AddChildAtIndex(node, int(m_count));
        ++m_count;
        node->Title = look.Title;
        node->Icon = Load<Sprite>(std::string("Icons/") + look.Icon);
        return node;
    }

    Node m_parent;
    const NodeFactory& m_maker;
    std::size_t m_count = 0;
};

const char* GetIconForRoom(RaumNutzungsArt usage) {
    switch (usage) {
        case RaumNutzungsArt::Wohnraum: return "Wohnzimmer";
        case RaumNutzungsArt::Schlafraum: return "Schlafzimmer";
        case RaumNutzungsArt::Kueche: return "Kueche";
        case RaumNutzungsArt::Bad_Dusche_Umkleide: return "Bad";
        case RaumNutzungsArt::WC: return "WC";
        default: return "RaumEigenschaft";
    }
}

I18n_String StoreyLabel(int number) {
    if (number == 1) return {"Erdgeschoss", "Ground floor"};
    const std::string count = std::to_string(number > 1 ? number - 1 : 1 - number);
    return number > 1 ? I18n_String(count + ". Obergeschoss", "Floor " + count)
                      : I18n_String(count + ". Keller", "Basement " + count);
}

// A missing pump has a node, too, so that the rows below keep their places when the user ticks "Pumpe vorhanden".
void AddPump(NodesBelow& parts, const Heizkreispumpe* pump, const Guid& owner) {
    if (pump)
        parts.Next({Type::Pumpe, {"Pumpe", "Pump"}, "pumpe_brimova"}, pump->UUID);
    else
        parts.NextGroup({Type::Pumpe, {"Keine Pumpe", "No pump"}, "pumpe_brimova"}, owner, false);
}

// Adds a room with its walls, windows, heaters and doors. If `circuit` is given, only the heaters of this circuit are
// listed.
void AddRoom(NodesBelow& rooms, const HouseNodes::Rooms& changed, const NodeFactory& maker, const Raum& room,
             const Heizkreis* circuit) {
    const Node node = rooms.Next({Type::Raum, ShownName(room.Name), GetIconForRoom(room.Nutzungsart)}, room.UUID, true);
    if (!node->Children().empty() && !changed.contains(&room)) return;
    NodesBelow groups(node, maker);
    const auto list = [&](const Look& group, const auto& all, const auto& look) {
        if (all.empty()) return;
        NodesBelow members(groups.NextGroup(group, room.UUID, true), maker);
        for (const auto* one : all) members.Next(look(*one), one->UUID);
    };
    const auto same = [](const Look& look) { return [&look](const auto&) { return look; }; };
    std::vector<const Wand*> walls;
    for (const Wand& wall : room.RaumWaende) walls.push_back(&wall);
    std::vector<Heizung*> heaters = room.Heizkoerper();
    if (circuit) std::erase_if(heaters, [&](const Heizung* heater) { return heater->Heizkreis.Raw() != circuit; });

    static const Look WALL{Type::Wand, {"Wand", "Wall"}, "wall"},
        WINDOW{Type::Fenster, {"Fenster", "Window"}, "window"}, DOOR{Type::Tuer, {"Tür", "Door"}, "tuer"};
    list({Type::Wand, {"Wände", "Walls"}, "wall"}, walls, same(WALL));
    list({Type::Fenster, {"Fenster", "Windows"}, "window"}, room.Fenster(), same(WINDOW));
    list({Type::Heizflaeche, {"Heizflächen", "Heat emitters"}, "heizkoerper"}, heaters, [](const Heizung& heater) {
        return Look{Type::Heizflaeche, ShownName(heater.Bezeichnung),
                    heater.IstFussbodenheizung() ? "fussbodenheizung" : "heizkoerper"};
    });
    list({Type::Tuer, {"Türen", "Doors"}, "tuer"}, room.Tueren(), same(DOOR));
}

void AddCircuit(NodesBelow& circuits, const HouseNodes::Rooms& changed, const NodeFactory& maker,
                const Heizkreis& circuit) {
    const Node node = circuits.Next({Type::Heizkreis, ShownName(circuit.Bezeichnung), "heizkreis"}, circuit.UUID);
    NodesBelow parts(node, maker);
    if (circuit.Pumpe() || !circuit.ParentHaus->Waermeerzeuger().HasCentralPump())
        AddPump(parts, circuit.Pumpe(), circuit.UUID);
    if (circuit.Fussbodenheizkreis) {
        NodesBelow manifolds(
            parts.NextGroup({Type::Verteiler, {"Verteiler", "Manifolds"}, "verteiler"}, circuit.UUID, false), maker);
        for (const Verteiler& manifold : circuit.Verteiler)
            manifolds.Next({Type::Verteiler, ShownName(manifold.Bezeichnung), "verteiler"}, manifold.UUID);
    }
    // In the order in which the rooms were drawn, so that a room keeps its place when its circuits are assigned anew.
    std::vector<const Raum*> rooms;
    for (const HeizkreisRaum& link : circuit.Raeume) rooms.push_back(link.Raum.Raw());
    std::ranges::stable_sort(rooms, {}, [](const Raum* room) { return *room->RaumId; });
    for (const Raum* room : rooms) AddRoom(parts, changed, maker, *room, &circuit);
}

}

void HouseNodes::Update(TreeView& tree, const Haus& house, ListType type, const Rooms& changed,
                        const std::function<void(TreeView::Node)>& clicked) {
    if (tree.Children().empty() || tree.Children().front()->ObjectID != house.UUID) {
        tree.Clear();
        const auto building = std::make_shared<TreeViewChild>();
        building->ObjectID = house.UUID;
        building->ObjectTypeID = int(Type::Gebaeude);
        building->Title = {"Gebäude", "Building"};
        building->Icon = Load<Sprite>("Icons/house");
        building->OnClicked.Add(building.get(), clicked);
        tree.AddChild(building);
    }
    const NodeFactory maker(clicked);
    NodesBelow parts(tree.Children().front(), maker);
    const Waermeerzeuger& generator = house.Waermeerzeuger();
    parts.Next({Type::Waermeerzeuger, {"Wärmeerzeuger", "Heat generator"}, "heating"}, generator.UUID);
    if (generator.HasCentralPump()) AddPump(parts, generator.Pumpe(), generator.UUID);

    if (type == ListType::Heizkreise)
        for (const Heizkreis& circuit : house.Heizkreise) AddCircuit(parts, changed, maker, circuit);
    else
        for (std::size_t i = house.Geschosse.size(); i-- > 0;) {
            const Geschoss& storey = house.Geschosse[i];
            if (storey.Raeume.empty()) continue;
            const Node node = parts.Next({Type::Etage, StoreyLabel(storey.SortNum), "Raumplan"}, storey.UUID);
            NodesBelow rooms(node, maker);
            for (const Raum& room : storey.Raeume) AddRoom(rooms, changed, maker, room, nullptr);
        }
}

Ref<Record> HouseNodes::RecordOf(const TreeViewChild& node) {
    if (node.IsTitle) return nullptr;
    // An Energiehaus stored in the same row has the same identifier, so the type must be given.
    if (KindOf(node) == Type::Gebaeude) return Record::Find<Haus>(node.ObjectID);
    return Record::Find<Record>(node.ObjectID);
}

BrimovaElementType HouseNodes::KindOf(const TreeViewChild& node) { return Type(node.ObjectTypeID); }

Node HouseNodes::Find(const TreeView& tree, const Record& record, const Record* room) {
    const auto find = [](const auto& self, const std::vector<Node>& nodes, const Guid& id) -> Node {
        for (const Node& node : nodes) {
            if (node->ObjectID == id && !node->IsTitle) return node;
            if (Node below = self(self, node->Children(), id)) return below;
        }
        return nullptr;
    };
    if (room)
        if (const Node parent = find(find, tree.Children(), room->UUID))
            if (Node below = find(find, {parent}, record.UUID)) return below;
    return find(find, tree.Children(), record.UUID);
}
