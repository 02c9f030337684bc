#pragma once

#include <string>
#include <string_view>

namespace Quorvel::Tillwick {

// The names of the game's languages, which are also columns of the table "texts", their ISO codes, and how
// they write numbers.
struct LanguageConsts {
    static constexpr const char* English = "English";
    static constexpr const char* French = "French";
    static constexpr const char* Italian = "Italian";
    static constexpr const char* German = "German";
    static constexpr const char* Spanish = "Spanish";
    static constexpr const char* Japanese = "Japanese";
    static constexpr const char* ChineseTraditional = "ChineseTraditional";
    static constexpr const char* ChineseSimplified = "ChineseSimplified";
    static constexpr const char* Korean = "Korean";
    static constexpr const char* Russian = "Russian";
    static constexpr const char* Portuguese = "Portuguese";
    static constexpr const char* Turkish = "Turkish";
    static constexpr const char* Finnish = "Finnish";
    static constexpr const char* Polish = "Polish";
    static constexpr const char* Ukrainian = "Ukrainian";
    static constexpr const char* Hindi = "Hindi";

    // "de" and "de-DE" for German; those of English for a name that isn't listed.
    static std::string IsoLanguageCodeFor(std::string_view language);
    static std::string IsoLanguageRegionCodeFor(std::string_view language);
    static char DecimalSignFor(std::string_view language);
    // How the language writes percentages, with "{0}" for the number.
    static std::string PercentFor(std::string_view language);
};

} // namespace Quorvel::Tillwick
