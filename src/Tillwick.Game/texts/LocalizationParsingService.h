#pragma once

#include "Tillwick.Game/texts/ILanguageService.h"
#include "Tillwick.Game/texts/LocalizationService.h"

#include <set>

namespace Quorvel::Tillwick {

// Reads texts in the current language from tables with a column of keys and one for each language. Results
// are cached until the language changes.
class LocalizationParsingService {
public:
    LocalizationParsingService(const ILanguageService& languageService, IDevanagariShaping& devanagariShaping)
        : _languageService(languageService), _devanagariShaping(devanagariShaping) {}

    // Returns the texts of the first table. Those in the second one override them.
    std::shared_ptr<const Texts> ParseLocalization(const std::string& sourcePath,
                                                   const std::string& overwriteSourcePath);
    // The shaping that was applied to the texts; null if the language needs none.
    const IDevanagariShaping* Shaping() const;

private:
    void LoadDevanagariShaping();
    void InvalidateCache();
    std::shared_ptr<Texts> Parse(const TSVTable& rows);
    void ParseOverwrite(Texts& texts, const TSVTable& rows) const;
    std::string Shaped(const std::string& text) const;

    const ILanguageService& _languageService;
    IDevanagariShaping& _devanagariShaping;
    std::string _language; // the language of the cached texts
    std::size_t _column = 0;
    std::set<std::string> _parsedPaths;
};

} // namespace Quorvel::Tillwick
