#pragma once

#include "base/EnumClasses.h"
#include "base/I18n.h"
#include "engine/base/EnumNames.h"

// For pickers that choose by a value which is not stored: Entries(All<VentilBauform>(), Described).

template <class E>
std::vector<E> All() {
    std::vector<E> members;
    for (std::size_t i = 0; i < EnumNames::COUNT<E>; ++i) members.push_back(E(i));
    return members;
}

inline constexpr auto Described = [](auto member) -> I18n_String { return GetDescription(member); };
