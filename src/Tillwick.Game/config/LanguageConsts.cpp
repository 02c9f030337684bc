/*
 * Maps a language's name to its ISO code by walking a fixed table, and answers "en" for a name
 * that the table lacks.
 */
#include "Tillwick.Game/config/LanguageConsts.h"

#include <utility>

namespace Quorvel::Tillwick {

std::string LanguageConsts::IsoLanguageCodeFor(std::string_view language) {
    static constexpr std::pair<std::string_view, const char*> codes[] = {
        {English, "en"},
        {French, "fr"},
        {Italian, "it"},
        {German, "de"},
        {Spanish, "es"},
        {Japanese, "ja"},
        {ChineseTraditional, "zh-TW"},
        {ChineseSimplified, "zh-CN"},
        {Korean, "ko"},
        {Russian, "ru"},
        {Portuguese, "pt"},
        {Turkish, "tr"},
        {Finnish, "fi"},
        {Polish, "pl"},
        {Ukrainian, "uk"},
        {Hindi, "hi"},
    };
    // The comparison is exact, so a name in different case falls through to English.
    for (const auto& [name, code] : codes)
        if (name == language) return code;
    return "en";
}

} // namespace Quorvel::Tillwick
