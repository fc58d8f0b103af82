#pragma once

#include <functional>

#include "engine/base/Event.h"
#include "engine/scene/FromText.h"

// An attribute that templates can write for a component, and how it is parsed into the component's member.
struct Attribute {
    std::string Name;
    std::function<bool(Component&, std::string_view)> Read;
};

// The attributes of <Item> or <Part> elements. Each element becomes an entry in a component's list.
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

// Describes a component class at run time, for templates: its name, its attributes, the components that it requires,
// and the methods that events can call.
class Kind {
public:
    std::string Name;

    // Makes sure that the object also has a component of class C: a missing one is added first.
    template <class C>
    void Requires() {
        m_required.push_back(&KindOf<C>());
    }
    template <class T, class C>
    void Property(const char* name, T C::*member) {
        Set({name, [member](Component& component, std::string_view text) {
                 T& target = static_cast<C&>(component).*member;
                 if constexpr (requires { typename T::Type; }) {
                     typename T::Type value = *target;
                     if (!FromText<typename T::Type>::Read(text, value, ObjectOf(component))) return false;
                     target = std::move(value);
                     return true;
                 } else {
                     return FromText<T>::Read(text, target, ObjectOf(component));
                 }
             }});
    }
    // An event. The attribute names the method to call: on-click="Localization.GetGeographicalCoordinates"
    template <class... Args, class C>
    void Property(const char* name, Event<Args...> C::*event) {
        Set({name, [event](Component& component, std::string_view text) {
                 (static_cast<C&>(component).*event)
                     .Bind(component,
                           [&component, method = std::string(text)](const Args&...) { Call(component, method); });
                 return true;
             }});
    }
    // An attribute whose value is passed to a setter.
    template <class T, class C>
    void Property(const char* name, void (C::*set)(T)) {
        Set({name, [set](Component& component, std::string_view text) {
                 std::decay_t<T> value{};
                 if (!FromText<std::decay_t<T>>::Read(text, value, ObjectOf(component))) return false;
                 (static_cast<C&>(component).*set)(std::move(value));
                 return true;
             }});
    }
    // The list that <Item> or <Part> elements fill. Item::Describe(ItemFields<Item>&) defines their attributes.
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
    }
    // A method that events in templates can call.
    template <class C, class R>
    void Method(const char* name, R (C::*method)()) {
        m_methods[name] = [method](Component& component) { (static_cast<C&>(component).*method)(); };
    }

    const Attribute* Find(std::string_view name) const;
    const std::vector<const Kind*>& Required() const { return m_required; }
    bool Matches(const Component& component) const { return m_matches(component); }  // true for derived classes, too
    bool Overrides(Callback callback) const { return m_callbacks >> int(callback) & 1; }
    Component* Make() const { return m_make(); }
    Placement* PlacementOf(Component& component) const { return m_placementOf ? m_placementOf(component) : nullptr; }
    // Adds an entry to the list set by Items(). Returns the attributes that could not be parsed, or an empty text.
    std::function<std::string(Component&, const std::vector<std::pair<std::string, std::string>>&)> ReadItem;

    static const Kind* Named(std::string_view name);
    template <class C>
    static const Kind& Of();

private:
    template <class C>
    static constexpr unsigned Overridden();

    void Set(Attribute attribute);
    static const Object* ObjectOf(const Component& component);
    static void Call(Component& from, std::string_view method);

    std::vector<const Kind*> m_required;
    std::vector<Attribute> m_attributes;
    std::map<std::string, std::function<void(Component&)>, std::less<>> m_methods;
    Component* (*m_make)() = nullptr;
    bool (*m_matches)(const Component&) = nullptr;
    Placement* (*m_placementOf)(Component&) = nullptr;
    unsigned m_callbacks = 0;
};

// If C or a base class of C overrides OnFrame, the type of &C::OnFrame differs from that of &Component::OnFrame.
#define OVERRIDDEN(NAME) \
    unsigned(!std::is_same_v<decltype(&C::On##NAME), decltype(&Component::On##NAME)>) << int(Callback::NAME)
template <class C>
constexpr unsigned Kind::Overridden() {
    return OVERRIDDEN(FixedStep) | OVERRIDDEN(Frame) | OVERRIDDEN(LateFrame) | OVERRIDDEN(RectChange) |
           OVERRIDDEN(Move) | OVERRIDDEN(Children) | OVERRIDDEN(Press) | OVERRIDDEN(Release) | OVERRIDDEN(Tap) |
           OVERRIDDEN(DragBegin) | OVERRIDDEN(Drag) | OVERRIDDEN(DragEnd) | OVERRIDDEN(Select) | OVERRIDDEN(Deselect) |
           OVERRIDDEN(Stroke);
}
#undef OVERRIDDEN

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
            kind.m_placementOf = [](Component& component) {
                Placement& placement = static_cast<C&>(component);
                return &placement;
            };
        kind.Property("enabled", &Component::Enabled);
        if constexpr (requires { C::Describe(kind); }) C::Describe(kind);
        kind.m_callbacks = Overridden<C>();
        return kind;
    }();
    return KIND;
}

template <class T>
const Kind& KindOf() {
    return Kind::Of<T>();
}

// Registers a component class under its name, so that templates can use it. Belongs in the .cpp file of the class.
#define REGISTER_COMPONENT(CLASS) \
    static const bool CLASS##_isRegistered = (RegisterKind(#CLASS, [] { return &KindOf<class CLASS>(); }), true);

void RegisterKind(std::string_view name, const Kind* (*kind)());
