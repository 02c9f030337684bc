#pragma once

#include <cstdint>
#include <string_view>

namespace Quorvel::Tillwick {

// Which of two texts, one for a single thing and one for several, a language uses for a count.
struct PluralRules {
    static bool IsOne(std::string_view language, std::int64_t count);
};

} // namespace Quorvel::Tillwick
