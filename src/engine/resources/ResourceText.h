#pragma once

#include "engine/resources/Load.h"
#include "engine/scene/FromText.h"

// Lets attributes in templates name a resource by its path.
template <class T>
requires requires { T::FOLDERS; }
struct FromText<std::shared_ptr<T>> {
    static bool Read(std::string_view text, std::shared_ptr<T>& value, const Object*) {
        value = Load<T>(text);
        return bool(value);
    }
};
