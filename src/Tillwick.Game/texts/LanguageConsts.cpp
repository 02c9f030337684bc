/*
 * Answers questions about a language's codes and number signs from one table. Each lookup goes
 * through CodesOf, which compares names exactly and falls back to the first row.
 */
#include "Tillwick.Game/texts/LanguageConsts.h"

namespace Quorvel::Tillwick {

namespace {

// The last two fields have defaults, so a row only names them where it differs. A row with its own
// percent pattern must also give the decimal sign, which comes first.
struct Codes {
    std::string_view language;
    const char* code;
    const char* regionCode;
    char decimalSign = '.';
    const char* percent = "{0}%";
};

// The no-break space keeps the number and its sign on the same line.
constexpr const char* spacedPercent = "{0}\u00A0%";

// English must stay first, because CodesOf returns that row for unknown names. Both Chinese rows
// use the full code twice, as "zh" alone wouldn't tell them apart.
constexpr Codes table[] = {
    {LanguageConsts::English, "en", "en-US"},
    {LanguageConsts::French, "fr", "fr-FR", ',', spacedPercent},
    {LanguageConsts::Italian, "it", "it-IT", ','},
    {LanguageConsts::German, "de", "de-DE", ',', spacedPercent},
    {LanguageConsts::Spanish, "es", "es-ES", ',', spacedPercent},
    {LanguageConsts::Japanese, "ja", "ja-JP"},
    {LanguageConsts::ChineseTraditional, "zh-TW", "zh-TW"},
    {LanguageConsts::ChineseSimplified, "zh-CN", "zh-CN"},
    {LanguageConsts::Korean, "ko", "ko-KR"},
    {LanguageConsts::Russian, "ru", "ru-RU", ','},
    {LanguageConsts::Portuguese, "pt", "pt-PT", ','},
    {LanguageConsts::Turkish, "tr", "tr-TR", ',', "%{0}"},
    {LanguageConsts::Finnish, "fi", "fi-FI", ',', spacedPercent},
    {LanguageConsts::Polish, "pl", "pl-PL", ','},
    {LanguageConsts::Ukrainian, "uk", "uk-UA", ','},
    {LanguageConsts::Hindi, "hi", "hi-IN"},
};

const Codes& CodesOf(std::string_view language) {
    for (const Codes& codes : table)
        if (codes.language == language) return codes;
    return table[0];
}

} // namespace

std::string LanguageConsts::IsoLanguageCodeFor(std::string_view language) { return CodesOf(language).code; }

std::string LanguageConsts::IsoLanguageRegionCodeFor(std::string_view language) {
    return CodesOf(language).regionCode;
}

char LanguageConsts::DecimalSignFor(std::string_view language) { return CodesOf(language).decimalSign; }

std::string LanguageConsts::PercentFor(std::string_view language) { return CodesOf(language).percent; }

} // namespace Quorvel::Tillwick
