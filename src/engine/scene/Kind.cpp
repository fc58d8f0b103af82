#include "engine/scene/Kind.h"

#include "engine/base/DevLog.h"

namespace {

// Functions that create the kinds when they are first needed: creating them during static initialisation would depend
// on its order, which is undefined.
std::map<std::string, const Kind* (*)(), std::less<>>& Registered() {
    static std::map<std::string, const Kind* (*)(), std::less<>> registered;
    return registered;
}

}

void RegisterKind(std::string_view name, const Kind* (*kind)()) { Registered().emplace(name, kind); }

const Kind* Kind::Named(std::string_view name) {
    const auto found = Registered().find(name);
    return found == Registered().end() ? nullptr : found->second();
}

const Attribute* Kind::Find(std::string_view name) const {
    for (const Attribute& attribute : m_attributes)
        if (attribute.Name == name) return &attribute;
    return nullptr;
}

// Replaces an attribute of the same name, so that a derived class can redefine one of its base class.
void Kind::Set(Attribute attribute) {
    for (Attribute& present : m_attributes)
        if (present.Name == attribute.Name) {
            present = std::move(attribute);
            return;
        }
    m_attributes.push_back(std::move(attribute));
}

const Object* Kind::ObjectOf(const Component& component) { return &component.Host(); }

// Calls a method given as "Class.Method", on the nearest component of that class: on the same object or an ancestor.
void Kind::Call(Component& from, std::string_view method) {
    const auto dot = method.find('.');
    const std::string_view kindName = method.substr(0, dot);
    const std::string_view name = method.substr(dot + 1);
    for (Ref<Object> object = from.Host(); object && dot != method.npos; object = object->Parent())
        for (Component* component : object->Components()) {
            const Kind& kind = component->KindOfThis();
            if (kind.Name != kindName) continue;
            if (const auto known = kind.m_methods.find(name); known != kind.m_methods.end())
                return known->second(*component);
        }
    DevLog::Warning("nothing above " + from.Name() + " can " + std::string(method));
}

std::map<std::string, Colour, std::less<>>& NamedColours() {
    static std::map<std::string, Colour, std::less<>> colours;
    return colours;
}

Ref<Object> FindFrom(const Object& object, std::string_view path) {
    Ref<Object> at = const_cast<Object*>(&object);
    while (at && path.starts_with("..")) {
        at = at->Parent();
        path.remove_prefix(path.starts_with("../") ? 3 : path.size());
    }
    if (!at || path.empty() || path == ".") return at;
    return at->TryFind(path);
}
