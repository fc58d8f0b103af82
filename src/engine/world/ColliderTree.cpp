#include "engine/world/ColliderTree.h"

namespace {

constexpr int MOST_DIFFERENCE = 8;
constexpr float MARGIN = 1e-3f;  // rays along a side must not be lost to rounding

float Surface(vec3 low, vec3 high) {
    const vec3 size = high - low;
    return size.x * size.y + size.y * size.z + size.z * size.x;
}

}

ColliderTree& ColliderTree::Get() {
    static ColliderTree tree;
    return tree;
}

void ColliderTree::Moved(Collider& collider) {
    if (collider.m_waiting >= 0) return;
    collider.m_waiting = int(m_moved.size());
    m_moved.push_back(&collider);
}

void ColliderTree::Forget(Collider& collider) {
    if (collider.m_waiting < 0) return;
    m_moved[collider.m_waiting] = m_moved.back();
    m_moved.back()->m_waiting = collider.m_waiting;
    m_moved.pop_back();
    collider.m_waiting = -1;
}

void ColliderTree::Remove(Collider& collider) {
    Forget(collider);
    if (collider.m_leaf >= 0) TakeOut(collider.m_leaf);
    collider.m_leaf = -1;
}

const Box& ColliderTree::BoxOf(const Collider& collider) {
    static constexpr Box NOWHERE;
    Refresh();
    return collider.m_leaf >= 0 ? m_nodes[collider.m_leaf].box : NOWHERE;
}

void ColliderTree::Refresh() {
    while (!m_moved.empty()) {
        Collider& collider = *m_moved.back();
        Forget(collider);
        if (collider.m_leaf >= 0) TakeOut(collider.m_leaf);
        const Box box = collider.Settle();
        collider.m_leaf = box.Empty() ? -1 : Insert(collider, box);
    }
}

int ColliderTree::NewNode() {
    if (m_free.empty()) {
        m_nodes.emplace_back();
        return int(m_nodes.size()) - 1;
    }
    const int index = m_free.back();
    m_free.pop_back();
    m_nodes[index] = {};
    return index;
}

int ColliderTree::Insert(Collider& collider, const Box& box) {
    const int leaf = NewNode();
    const vec3 low = box.Min() - MARGIN, high = box.Max() + MARGIN;
    m_nodes[leaf].low = low;
    m_nodes[leaf].high = high;
    m_nodes[leaf].collider = &collider;
    m_nodes[leaf].box = box;
    if (m_root < 0) return m_root = leaf;

    // Down to the neighbour with which the boxes above grow least.
    const auto together = [&](const Node& node) { return Surface(glm::min(low, node.low), glm::max(high, node.high)); };
    int neighbour = m_root;
    while (!m_nodes[neighbour].collider) {
        const Node& node = m_nodes[neighbour];
        const float here = together(node), grows = here - Surface(node.low, node.high);
        float costs[2];
        for (int i = 0; i < 2; ++i) {
            const Node& child = m_nodes[node.children[i]];
            costs[i] = grows + together(child) - (child.collider ? 0 : Surface(child.low, child.high));
        }
        if (here < costs[0] && here < costs[1]) break;
        neighbour = node.children[costs[1] < costs[0]];
    }

    const int above = NewNode(), parent = m_nodes[neighbour].parent;
    ReplaceChild(parent, neighbour, above);
    m_nodes[above].children = {neighbour, leaf};
    m_nodes[neighbour].parent = m_nodes[leaf].parent = above;
    Mend(above);
    return leaf;
}

void ColliderTree::TakeOut(int leaf) {
    const int parent = m_nodes[leaf].parent;
    m_free.push_back(leaf);
    if (parent < 0) {
        m_root = -1;
        return;
    }
    const auto& children = m_nodes[parent].children;
    const int neighbour = children[children[0] == leaf], above = m_nodes[parent].parent;
    ReplaceChild(above, parent, neighbour);
    m_free.push_back(parent);
    Mend(above);
}

void ColliderTree::ReplaceChild(int parent, int before, int after) {
    m_nodes[after].parent = parent;
    if (parent < 0)
        m_root = after;
    else
        m_nodes[parent].children[m_nodes[parent].children[1] == before] = after;
}

void ColliderTree::Around(int index) {
    Node& node = m_nodes[index];
    const Node &a = m_nodes[node.children[0]], &b = m_nodes[node.children[1]];
    node.low = glm::min(a.low, b.low);
    node.high = glm::max(a.high, b.high);
    node.height = std::max(a.height, b.height) + 1;
}

void ColliderTree::Mend(int index) {
    for (; index >= 0; index = m_nodes[index].parent) index = Balance(index);
}

// Where one side is much deeper, its top takes the place of the node. Gives what then stands there. A strict balance
// would cost rays more than it saves, as it puts together what stands far apart.
int ColliderTree::Balance(int index) {
    const auto children = m_nodes[index].children;
    const int difference = m_nodes[children[1]].height - m_nodes[children[0]].height;
    if (std::abs(difference) > MOST_DIFFERENCE) {
        const int top = children[difference > 0];
        auto [stays, moves] = m_nodes[top].children;
        if (m_nodes[stays].height < m_nodes[moves].height) std::swap(stays, moves);
        ReplaceChild(m_nodes[index].parent, index, top);
        m_nodes[top].children = {index, stays};
        m_nodes[index].parent = top;
        ReplaceChild(index, top, moves);
        Around(index);
        index = top;
    }
    Around(index);
    Tighten(index);
    return index;
}

// A child and a grandchild change places if that makes the box between them smaller and no side much deeper.
void ColliderTree::Tighten(int index) {
    const auto children = m_nodes[index].children;
    float best = 0;
    int child = -1, grandchild = -1;
    for (int i = 0; i < 2; ++i) {
        const Node &one = m_nodes[children[i]], &other = m_nodes[children[1 - i]];
        if (other.collider) continue;
        for (int j = 0; j < 2; ++j) {
            const Node& stays = m_nodes[other.children[1 - j]];
            const float saved =
                Surface(other.low, other.high) - Surface(glm::min(one.low, stays.low), glm::max(one.high, stays.high));
            const int between = std::max(one.height, stays.height) + 1, beside = m_nodes[other.children[j]].height;
            if (saved <= best || std::abs(between - beside) > MOST_DIFFERENCE) continue;
            best = saved;
            child = children[i];
            grandchild = other.children[j];
        }
    }
    if (child < 0) return;
    const int between = m_nodes[grandchild].parent;
    ReplaceChild(index, child, grandchild);
    ReplaceChild(between, grandchild, child);
    Around(between);
    Around(index);
}
