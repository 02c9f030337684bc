#pragma once

#include "Tillwick.Game/texts/ILanguageService.h"
#include "Tillwick.Game/texts/LocalizationService.h"

#include <set>

namespace Quorvel::Tillwick {

// Reads the tables of texts in the current language: the key, then a column for each language. All who ask
// for the same tables share one result, until the language changes.
class LocalizationParsingService {
public:
    LocalizationParsingService(const ILanguageService& languageService, IDevanagariShaping& devanagariShaping)
        : _languageService(languageService), _devanagariShaping(devanagariShaping) {}

    // The texts of the first table, with the cells of the second one in place of theirs.
    std::shared_ptr<const Texts> ParseLocalization(const std::string& sourcePath,
                                                   const std::string& overwriteSourcePath);
    // What the texts are shaped with; null where the language needs no shaping.
    const IDevanagariShaping* Shaping() const;

private:
    void LoadDevanagariShaping();
    void InvalidateCache();
    std::shared_ptr<Texts> Parse(const TSVTable& rows);
    void ParseOverwrite(Texts& texts, const TSVTable& rows) const;
    std::string Shaped(const std::string& text) const;

    const ILanguageService& _languageService;
    IDevanagariShaping& _devanagariShaping;
    std::string _language; // of what has been read
    std::size_t _column = 0;
    std::set<std::string> _parsedPaths;
};

} // namespace Quorvel::Tillwick
