#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Vector.h"

class Kind;
struct Attribute;

// A tree of objects as described by an XML file, from which Scene::Create makes any number of instances. Loaded with
// Load<Template>(path).
struct Template {
    static constexpr std::string_view FOLDERS[] = {""};
    static std::shared_ptr<Template> Read(const std::string& path);

    // An attribute that sets a property of a component.
    struct Setting {
        const struct Kind* Kind;  // class of the component
        const struct Attribute* Attribute;
        std::string Text;
        std::string Source;  // file and line, for messages
    };
    // An <Item> or <Part> element: an entry in a component's list.
    struct Item {
        const struct Kind* Kind;
        std::vector<std::pair<std::string, std::string>> Attributes;
        std::string Source;
    };

    std::string Name;
    std::string Tag;
    int Layer = 0;
    bool Active = true;
    vec3 At{0};  // position of a 3D object; UI objects are placed by their Rect
    vec3 Turn{0};
    vec3 Scale{1};
    std::vector<const Kind*> Components;
    std::vector<Setting> Settings;
    std::vector<Item> Items;
    std::vector<Template> Children;
};
