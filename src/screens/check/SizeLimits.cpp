// Sizes that no house can have are refused when the user enters them.
#include "core/Messages.h"
#include "energy/Energiehaus.h"
#include "ui/Field.h"

namespace {

const struct SizeLimits : EntryRule {
    SizeLimits() {
        All().push_back([](Component&, NamedValue& value, const std::string& text) {
            const auto* house = dynamic_cast<const Energiehaus*>(&value.Owner());
            const auto limits = house ? house->LimitsOf(value) : std::nullopt;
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
