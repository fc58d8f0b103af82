#pragma once

#include <string>
#include <vector>

#include "engine/base/Vector.h"

class Kind;
struct Attribute;

// A stored tree of objects, ready to be made any number of times. Read from XML by resources/.
struct Template {
    struct Setting {
        const Kind* kind;  // whose component gets it
        const Attribute* attribute;
        std::string text;
        int line;
    };
    struct Item {
        const Kind* kind;
        std::vector<std::pair<std::string, std::string>> attributes;
        int line;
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
    std::string File;  // where it was written, for messages
};
