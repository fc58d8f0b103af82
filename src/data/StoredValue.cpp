#include "data/StoredValue.h"

std::string TextOf(const DbValue& value) {
    if (auto* text = std::get_if<std::string>(&value)) return *text;
    if (auto* number = std::get_if<int>(&value)) return std::to_string(*number);
    if (auto* number = std::get_if<double>(&value)) return Numbers::Stored(*number);
    return {};
}
