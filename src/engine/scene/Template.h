#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Vector.h"

class Kind;
struct Attribute;

// A stored tree of objects, ready to be made any number of times. resources/ reads it from XML: Load<Template>(path).
struct Template {
    static constexpr std::string_view HOMES[] = {""};
    static std::shared_ptr<Template> Read(const std::string& path);

    struct Setting {
        const struct Kind* Kind;  // whose component gets it
        const struct Attribute* Attribute;
        std::string Text;
        std::string Place;  // file and line, for messages
    };
    struct Item {
        const struct Kind* Kind;
        std::vector<std::pair<std::string, std::string>> Attributes;
        std::string Place;
    };

    std::string Name;
    std::string Tag;
    int Layer = 0;
    bool Active = true;
    vec3 At{0};  // place of a 3D object
    vec3 Turn{0};
    vec3 Scale{1};
    std::vector<const Kind*> Components;
    std::vector<Setting> Settings;
    std::vector<Item> Items;
    std::vector<Template> Children;
};
