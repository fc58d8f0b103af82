#pragma once

#include <deque>
#include <optional>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

// A map whose entries stand in the order of adding; a new entry takes the place of the one that was removed last.
// Entries may be added and removed while a loop runs over it, and references to the others stay valid.
//     for (auto& [id, room] : rooms) ...
template <class Key, class Value, class Hash = std::hash<Key>>
class OrderedMap {
public:
    using Entry = std::pair<const Key, Value>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries) {
        for (const Entry& entry : entries) Add(entry.first, entry.second);
    }

    // The key must be new.
    Value& Add(const Key& key, Value value) {
        if (Contains(key)) throw std::invalid_argument("the map has an entry with this key");
        return Insert(key, std::move(value));
    }
    void Set(const Key& key, Value value) {
        if (Value* old = Find(key))
            *old = std::move(value);
        else
            Insert(key, std::move(value));
    }
    bool Remove(const Key& key) {
        const auto found = m_places.find(key);
        if (found == m_places.end()) return false;
        const std::size_t place = found->second;
        m_places.erase(found);
        m_entries[place].reset();  // may lead to further changes
        m_free.push_back(place);
        return true;
    }
    void Clear() {
        m_places.clear();
        m_free.clear();
        m_entries.clear();
    }

    Value* Find(const Key& key) {
        const auto found = m_places.find(key);
        return found == m_places.end() ? nullptr : &m_entries[found->second]->second;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(const Key& key) const { return m_places.contains(key); }
    Value& At(const Key& key) {
        if (Value* value = Find(key)) return *value;
        throw std::out_of_range("the map has no entry with this key");
    }
    const Value& At(const Key& key) const { return const_cast<OrderedMap*>(this)->At(key); }
    // Adds an empty value when there is none.
    Value& operator[](const Key& key) {
        Value* value = Find(key);
        return value ? *value : Insert(key, Value());
    }

    std::size_t Size() const { return m_places.size(); }
    bool Empty() const { return m_places.empty(); }
    std::vector<Key> Keys() const {
        std::vector<Key> keys;
        for (const auto& [key, value] : *this) keys.push_back(key);
        return keys;
    }
    std::vector<Value> Values() const {
        std::vector<Value> values;
        for (const auto& [key, value] : *this) values.push_back(value);
        return values;
    }

    template <class Map, class Item>
    class Iterator {
    public:
        using iterator_category = std::forward_iterator_tag;
        using difference_type = std::ptrdiff_t;
        using value_type = Entry;
        using pointer = Item*;
        using reference = Item&;

        Iterator() = default;
        Iterator(Map* map, std::size_t place) : m_map(map), m_place(place) { SkipGaps(); }
        Item& operator*() const { return *m_map->m_entries[m_place]; }
        Item* operator->() const { return &**this; }
        Iterator& operator++() {
            ++m_place;
            SkipGaps();
            return *this;
        }
        Iterator operator++(int) {
            Iterator old = *this;
            ++*this;
            return old;
        }
        // All ends are equal, however many entries a loop has added.
        bool operator==(const Iterator& other) const { return m_place == other.m_place || (AtEnd() && other.AtEnd()); }

    private:
        bool AtEnd() const { return !m_map || m_place >= m_map->m_entries.size(); }
        void SkipGaps() {
            while (!AtEnd() && !m_map->m_entries[m_place]) ++m_place;
        }
        Map* m_map = nullptr;
        std::size_t m_place = 0;
    };
    auto begin() { return Iterator<OrderedMap, Entry>(this, 0); }
    auto end() { return Iterator<OrderedMap, Entry>(this, END); }
    auto begin() const { return Iterator<const OrderedMap, const Entry>(this, 0); }
    auto end() const { return Iterator<const OrderedMap, const Entry>(this, END); }

private:
    static constexpr std::size_t END = -1;

    Value& Insert(const Key& key, Value value) {
        std::size_t place = m_entries.size();
        if (m_free.empty()) {
            m_entries.emplace_back();
        } else {
            place = m_free.back();
            m_free.pop_back();
        }
        m_places.emplace(key, place);
        return m_entries[place].emplace(key, std::move(value)).second;
    }

    std::deque<std::optional<Entry>> m_entries;
    std::vector<std::size_t> m_free;  // places of removed entries, the last one is taken first
    std::unordered_map<Key, std::size_t, Hash> m_places;
};
