#pragma once

#include <cstdint>
#include <string_view>

namespace Quorvel::Tillwick {

// Decides whether a language uses its singular or its plural text for a count.
struct PluralRules {
    static bool IsOne(std::string_view language, std::int64_t count);
};

} // namespace Quorvel::Tillwick
