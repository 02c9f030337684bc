/*
 * Groups languages by their singular rule; a language not named here uses the singular for 1
 * alone.
 */
#include "Tillwick.Game/texts/PluralRules.h"

#include "Tillwick.Game/texts/LanguageConsts.h"

namespace Quorvel::Tillwick {

bool PluralRules::IsOne(std::string_view language, std::int64_t count) {
    const auto isAny = [&](auto... languages) { return ((language == languages) || ...); };
    using L = LanguageConsts;
    if (isAny(L::ChineseSimplified, L::ChineseTraditional, L::Japanese, L::Korean)) return false;
    // So 21 and 101 take the singular, but 11 and 111 do not.
    if (isAny(L::Russian, L::Ukrainian)) return count % 10 == 1 && count % 100 != 11;
    if (isAny(L::French, L::Hindi, L::Portuguese)) return count == 0 || count == 1;
    return count == 1;
}

} // namespace Quorvel::Tillwick
