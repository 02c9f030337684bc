#pragma once

#include "Tillwick.Game/config/ILanguageService.h"
#include "Tillwick.Game/config/LocalizationService.h"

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
    void InvalidateCache();

    // What the texts are shaped with; null where the language needs no shaping.
    const IDevanagariShaping* Shaping() const;

private:
    std::shared_ptr<Texts> Parse(const TSVTable& rows);
    void ParseOverwrite(Texts& texts, const TSVTable& rows) const;
    std::string Shaped(const std::string& text) const;
    void LoadDevanagariShaping();

    const ILanguageService& _languageService;
    IDevanagariShaping& _devanagariShaping;
    std::size_t _column = 0; // of the current language
    std::vector<std::string> _parsedPaths;
};

} // namespace Quorvel::Tillwick
