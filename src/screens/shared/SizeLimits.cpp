// Sizes and heat losses that no house can have are refused when the user enters them. Parts of rooms take any.
#include "core/Messages.h"
#include "energy/Bauteil.h"
#include "model/Raum.h"
#include "ui/Field.h"

namespace {

std::optional<Energiehaus::Limits> LimitsOf(const NamedValue& value) {
    if (const auto* house = dynamic_cast<const Energiehaus*>(&value.Owner())) return house->LimitsOf(value);
    if (const auto* envelope = dynamic_cast<const Bauteil*>(&value.Owner())) return envelope->LimitsOf(value);
    if (const auto* room = dynamic_cast<const Raum*>(&value.Owner()); room && value.Is(room->Raumhoehe))
        return Energiehaus::Limits{0.5, 50};
    return std::nullopt;
}

const struct SizeLimits : EntryRule {
    SizeLimits() {
        All().push_back([](Component&, NamedValue& value, const std::string& text) {
            const auto limits = LimitsOf(value);
            if (!limits) return false;
            const double entered = FromName<double>(text);
            if (limits->Least <= entered && entered <= limits->Most + Energiehaus::ROUNDING) return false;
            const std::string least = ForReader(limits->Least), most = ForReader(limits->Most);
            Tell({"Möglich sind hier Werte von " + least + " bis " + most + ".",
                  "Values from " + least + " to " + most + " are possible here."},
                 {"Fehlerhafte Eingabe", "Invalid entry"});
            return true;
        });
    }
} SIZE_LIMITS;

}
