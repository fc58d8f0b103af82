#pragma once

#include <algorithm>
#include <array>

#include "engine/world/Collider.h"

// All running colliders in a tree of boxes around boxes. What has moved is put in anew when the next look comes; a look
// then costs a few steps down the tree, however many there are.
class ColliderTree {
public:
    static ColliderTree& Get();

    void Moved(Collider& collider);  // new ones too
    void Remove(Collider& collider);
    const Box& BoxOf(const Collider& collider);

    // A look has three functions: Reach(low, high) tells how far it is to a box, negative for never; Spares(distance)
    // whether anything so far away is of no interest any more; Visit(collider) takes what was found.
    template <class Look>
    void Walk(Look& look) {
        Refresh();
        if (m_root < 0) return;
        struct {
            int node;
            float distance;
        } waiting[128];  // the tree is never so deep
        int count = 0;
        const auto push = [&](int node) {
            const float distance = look.Reach(m_nodes[node].low, m_nodes[node].high);
            if (distance >= 0) waiting[count++] = {node, distance};
        };
        push(m_root);
        while (count > 0) {
            const auto [index, distance] = waiting[--count];
            if (look.Spares(distance)) continue;
            const Node& node = m_nodes[index];
            if (node.collider) {
                look.Visit(*node.collider);
                continue;
            }
            const int before = count;
            push(node.children[0]);
            push(node.children[1]);
            // The nearer one first: its hits may spare the other.
            if (count == before + 2 && waiting[before].distance < waiting[before + 1].distance)
                std::swap(waiting[before], waiting[before + 1]);
        }
    }

private:
    struct Node {
        vec3 low{0}, high{0};
        int parent = -1;
        std::array<int, 2> children{-1, -1};
        Collider* collider = nullptr;  // leaves only
        Box box;                       // of the collider itself
        int height = 0;
    };

    void Refresh();
    void Forget(Collider& collider);  // that it has moved
    int Insert(Collider& collider, const Box& box);
    void TakeOut(int leaf);
    int NewNode();
    void Around(int index);  // takes its box and height from its children
    void ReplaceChild(int parent, int before, int after);
    int Balance(int index);
    void Tighten(int index);
    void Mend(int index);  // from a changed node up to the root

    std::vector<Node> m_nodes;
    std::vector<int> m_free;
    int m_root = -1;
    std::vector<Collider*> m_moved;
};
