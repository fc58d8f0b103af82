#pragma once

#include <functional>
#include <unordered_map>

#include "engine/base/Event.h"
#include "engine/scene/FromText.h"

using ObjectPairs = std::unordered_map<const Object*, Object*>;

// What one attribute of a template does to a component, and how a copy takes it over.
struct Attribute {
    std::string Name;
    std::function<bool(Component&, std::string_view)> Read;
    std::function<void(const Component&, Component&, const ObjectPairs&)> Copy;
};

// The attributes of an <Item>, one record in a component's list.
template <class Item>
struct ItemFields {
    struct Field {
        std::string Name;
        std::function<bool(Item&, std::string_view, const Object*)> Read;
    };
    std::vector<Field> All;

    template <class T, class Class>
    void Property(std::string name, T Class::*member) {
        All.push_back({std::move(name), [member](Item& item, std::string_view text, const Object* object) {
                           return FromText<T>::Read(text, item.*member, object);
                       }});
    }
};

// A class of components, as templates see it: its name, what it brings along, and what can be said about it.
class Kind {
public:
    std::string Name;

    // Every component of this kind has one of those too.
    template <class C>
    void Brings() {
        m_brings.push_back(&KindOf<C>());
    }
    template <class T, class C>
    void Property(std::string name, T C::*member) {
        Set({std::move(name),
             [member](Component& component, std::string_view text) { return ReadMember(component, member, text); },
             [member](const Component& from, Component& to, const ObjectPairs& pairs) {
                 CopyMember(static_cast<const C&>(from).*member, static_cast<C&>(to).*member, pairs);
             }});
    }
    // on-click="Localization.GetGeographicalCoordinates"
    template <class... Args, class C>
    void Property(std::string name, Event<Args...> C::*event) {
        Set({std::move(name),
             [event](Component& component, std::string_view text) {
                 (static_cast<C&>(component).*event)
                     .Bind(component,
                           [&component, method = std::string(text)](const Args&...) { Call(component, method); });
                 return true;
             },
             nullptr});
    }
    // A property of a function: read from text, not taken over by copies, as it is made of others.
    template <class T, class C>
    void Property(std::string name, void (C::*set)(T)) {
        Set({std::move(name),
             [set](Component& component, std::string_view text) {
                 std::decay_t<T> value{};
                 if (!FromText<std::decay_t<T>>::Read(text, value, ObjectOf(component))) return false;
                 (static_cast<C&>(component).*set)(std::move(value));
                 return true;
             },
             [](const Component&, Component&, const ObjectPairs&) {}});
    }
    // The list that <Item .../> elements fill; Item::Describe(ItemFields<Item>&) tells their attributes.
    template <class Item, class C>
    void Items(std::vector<Item> C::*list) {
        ReadItem = [list](Component& component, const std::vector<std::pair<std::string, std::string>>& attributes) {
            static const ItemFields<Item> FIELDS = [] {
                ItemFields<Item> fields;
                Item::Describe(fields);
                return fields;
            }();
            Item item{};
            std::string unread;
            for (const auto& [name, text] : attributes) {
                bool good = false;
                for (const auto& field : FIELDS.All)
                    if (field.Name == name) good = field.Read(item, text, ObjectOf(component));
                if (!good) unread += " " + name + "=\"" + text + "\"";
            }
            (static_cast<C&>(component).*list).push_back(std::move(item));
            return unread;
        };
        Set({"", nullptr, [list](const Component& from, Component& to, const ObjectPairs& pairs) {
                 CopyMember(static_cast<const C&>(from).*list, static_cast<C&>(to).*list, pairs);
             }});
    }
    // What events in templates can call.
    template <class C, class R>
    void Method(std::string name, R (C::*method)()) {
        m_methods[std::move(name)] = [method](Component& component) { (static_cast<C&>(component).*method)(); };
    }

    const Attribute* Find(std::string_view name) const;
    const std::vector<Attribute>& Attributes() const { return m_attributes; }
    const std::vector<const Kind*>& Brought() const { return m_brings; }
    bool Matches(const Component& component) const { return m_matches(component); }  // derived classes count
    bool Overrides(Callback callback) const { return m_callbacks >> int(callback) & 1; }
    Component* Make() const { return m_make(); }
    Placement* PlacementOf(Component& component) const { return m_placementOf ? m_placementOf(component) : nullptr; }
    // Reads one <Item>; returns the attributes that could not be read.
    std::function<std::string(Component&, const std::vector<std::pair<std::string, std::string>>&)> ReadItem;

    static const Kind* Named(std::string_view name);
    template <class C>
    static const Kind& Of();

private:
    void Set(Attribute attribute);
    static const Object* ObjectOf(const Component& component);
    static void Call(Component& from, std::string_view method);

    template <class T, class C>
    static bool ReadMember(Component& component, T C::*member, std::string_view text) {
        auto& target = static_cast<C&>(component).*member;
        if constexpr (requires { typename T::Type; }) {
            typename T::Type value = *target;
            if (!FromText<typename T::Type>::Read(text, value, ObjectOf(component))) return false;
            target = std::move(value);
            return true;
        } else {
            return FromText<T>::Read(text, target, ObjectOf(component));
        }
    }
    template <class T>
    static void CopyMember(const T& from, T& to, const ObjectPairs& pairs) {
        if constexpr (requires { typename T::Type; }) {
            typename T::Type value = *from;
            Redirect(value, pairs);
            to = std::move(value);
        } else {
            to = from;
            Redirect(to, pairs);
        }
    }
    // Refs inside the copied tree point to the copy's own parts.
    template <class T>
    static void Redirect(T&, const ObjectPairs&) {}
    template <class T>
    static void Redirect(std::vector<T>& values, const ObjectPairs& pairs) {
        for (T& value : values) Redirect(value, pairs);
    }
    template <class T>
    static void Redirect(Ref<T>& ref, const ObjectPairs& pairs) {
        if (!ref) return;
        if constexpr (std::is_same_v<T, Object>) {
            if (const auto copy = pairs.find(ref.Raw()); copy != pairs.end()) ref = copy->second;
        } else if constexpr (std::is_base_of_v<Component, T>) {
            if (const auto copy = pairs.find(ObjectOf(*ref)); copy != pairs.end())
                ref = copy->second->template Get<T>();
        }
    }

    std::vector<const Kind*> m_brings;
    std::vector<Attribute> m_attributes;
    std::unordered_map<std::string, std::function<void(Component&)>> m_methods;
    std::function<Component*()> m_make;
    std::function<bool(const Component&)> m_matches;
    Placement* (*m_placementOf)(Component&) = nullptr;
    unsigned m_callbacks = 0;
};

template <class C>
const Kind& Kind::Of() {
    constexpr std::string_view signature = __PRETTY_FUNCTION__;  // "... [with C = CounterPanel]"
    static const Kind KIND = [&] {
        Kind kind;
        kind.Name = signature.substr(signature.find("C = ") + 4);
        kind.Name.pop_back();
        kind.m_make = []() -> Component* { return new C; };
        kind.m_matches = [](const Component& component) { return dynamic_cast<const C*>(&component) != nullptr; };
        if constexpr (std::is_base_of_v<Placement, C>)
            kind.m_placementOf = [](Component& component) -> Placement* { return &static_cast<C&>(component); };
        kind.Property("enabled", &Component::Enabled);
        if constexpr (requires { C::Describe(kind); }) C::Describe(kind);
        auto mark = [&](Callback callback, auto own, auto base) {
            if constexpr (!std::is_same_v<decltype(own), decltype(base)>) kind.m_callbacks |= 1u << int(callback);
        };
        mark(Callback::FixedStep, &C::OnFixedStep, &Component::OnFixedStep);
        mark(Callback::Frame, &C::OnFrame, &Component::OnFrame);
        mark(Callback::LateFrame, &C::OnLateFrame, &Component::OnLateFrame);
        mark(Callback::Contact, &C::OnContact, &Component::OnContact);
        mark(Callback::RectChange, &C::OnRectChange, &Component::OnRectChange);
        mark(Callback::Move, &C::OnMove, &Component::OnMove);
        mark(Callback::Children, &C::OnChildren, &Component::OnChildren);
        mark(Callback::Press, &C::OnPress, &Component::OnPress);
        mark(Callback::Release, &C::OnRelease, &Component::OnRelease);
        mark(Callback::Tap, &C::OnTap, &Component::OnTap);
        mark(Callback::DragBegin, &C::OnDragBegin, &Component::OnDragBegin);
        mark(Callback::Drag, &C::OnDrag, &Component::OnDrag);
        mark(Callback::DragEnd, &C::OnDragEnd, &Component::OnDragEnd);
        mark(Callback::Select, &C::OnSelect, &Component::OnSelect);
        mark(Callback::Deselect, &C::OnDeselect, &Component::OnDeselect);
        return kind;
    }();
    return KIND;
}

template <class T>
const Kind& KindOf() {
    return Kind::Of<T>();
}

// Makes a class known to templates under its own name; stands in its .cpp.
#define REGISTER_COMPONENT(CLASS) \
    static const bool CLASS##_isRegistered = (RegisterKind(#CLASS, [] { return &KindOf<class CLASS>(); }), true);

void RegisterKind(std::string_view name, const Kind* (*kind)());
