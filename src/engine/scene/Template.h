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
        const Kind* kind;  // whose component gets it
        const Attribute* attribute;
        std::string text;
        std::string place;  // file and line, for messages
    };
    struct Item {
        const Kind* kind;
        std::vector<std::pair<std::string, std::string>> attributes;
        std::string place;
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
