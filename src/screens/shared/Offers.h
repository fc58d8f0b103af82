#pragma once

#include "base/EnumClasses.h"
#include "base/I18n.h"
#include "engine/base/EnumNames.h"

// What the pickers of a house offer, and how it reads, for Bind:
//     Bind(Find<SelectionField>("Bauform"), heater.Bauform, All<VentilBauform>, Described);
//     Bind(Find<SelectionField>("Laenge"), heater.Laenge, BrimovaDaten::PlattenLaengen, InMm);

template <class E>
std::vector<E> All() {
    std::vector<E> members;
    for (std::size_t i = 0; i < EnumNames::COUNT<E>; ++i) members.push_back(E(i));
    return members;
}

inline constexpr auto Described = [](auto member) -> I18n_String { return GetDescription(member); };
inline constexpr auto Named = [](const auto* record) -> I18n_String { return record ? *record->Bezeichnung : ""; };
inline I18n_String AsItIs(const std::string& text) { return text; }
inline I18n_String AsNumber(int number) { return std::to_string(number); }
inline I18n_String InMm(int length) { return std::to_string(length) + " mm"; }
