/*
 * Builds a map from keys to texts in the current language, then lets a second table change that
 * same map. The results stay in the shared parser's cache, and this class remembers their paths to
 * drop them when the language differs from the last call. Parse finds the language's column and
 * ParseOverwrite reuses it, so both tables need the same order of columns.
 */
#include "Tillwick.Game/texts/LocalizationParsingService.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/texts/DevanagariShaping.h"
#include "Tillwick.Game/texts/LanguageConsts.h"

#include <algorithm>
#include <ranges>

namespace Quorvel::Tillwick {

std::shared_ptr<const Texts>
LocalizationParsingService::ParseLocalization(const std::string& sourcePath,
                                              const std::string& overwriteSourcePath) {
    // Must come first, because Hindi texts are shaped while they are parsed and are then cached in
    // that form.
    LoadDevanagariShaping();
    const std::string language = _languageService.Language();
    if (language != _language) InvalidateCache();
    _language = language;

    auto& tables = TSVParser::parser();
    _parsedPaths.insert(sourcePath);
    const auto texts = tables.ParseResource<std::shared_ptr<Texts>>(
        sourcePath, [this](const TSVTable& rows) { return Parse(rows); });
    if (overwriteSourcePath.empty()) return texts;

    // The second table changes the texts of the first one. Its cached value only says that this has been
    // done.
    _parsedPaths.insert(overwriteSourcePath);
    tables.ParseResource<bool>(overwriteSourcePath, [&](const TSVTable& rows) {
        ParseOverwrite(*texts, rows);
        return true;
    });
    return texts;
}

void LocalizationParsingService::InvalidateCache() {
    // Both tables have to go together. If the second one stayed cached, its overrides would not be
    // applied to the newly parsed texts.
    for (const std::string& path : _parsedPaths)
        TSVParser::parser().Remove(path);
    _parsedPaths.clear();
}

std::shared_ptr<Texts> LocalizationParsingService::Parse(const TSVTable& rows) {
    const auto texts = std::make_shared<Texts>();
    texts->emplace("", "");
    if (rows.empty()) return texts;

    // Without a column for the language, the keys are shown instead of texts.
    const TSVRow& header = rows.front();
    const auto found = std::ranges::find(header, _language);
    // With a header of Key, Description, English, German, the column for German is 3.
    _column = found == header.end() ? 0 : static_cast<std::size_t>(found - header.begin());
    for (const TSVRow& row : rows | std::views::drop(1)) {
        if (row[0].empty()) continue;
        const bool hasText = _column < row.size();
        // emplace keeps the text that is already there, so the first of two rows with the same key
        // counts and the second is only logged.
        if (hasText && texts->emplace(row[0], Shaped(row[_column])).second) continue;
        Debuggable::debug(*this, "Unable to get localized: " + Kiln::Join(row, ",") +
                                     "|index: " + std::to_string(_column) +
                                     ", len: " + std::to_string(row.size()) + ", exception: " +
                                     (hasText ? "The key is already there." : "The row has no such cell."));
    }
    return texts;
}

void LocalizationParsingService::ParseOverwrite(Texts& texts, const TSVTable& rows) const {
    for (const TSVRow& row : rows | std::views::drop(1)) {
        const auto found = texts.find(row[0]);
        // Only replaces texts that exist: a new key, a missing cell or an empty cell changes
        // nothing.
        if (row[0].empty() || found == texts.end() || _column >= row.size() || row[_column].empty()) continue;
        found->second = Shaped(row[_column]);
    }
}

std::string LocalizationParsingService::Shaped(const std::string& text) const {
    return _language == LanguageConsts::Hindi ? _devanagariShaping.Shape(text) : text;
}

const IDevanagariShaping* LocalizationParsingService::Shaping() const {
    return _languageService.Language() == LanguageConsts::Hindi ? &_devanagariShaping : nullptr;
}

void LocalizationParsingService::LoadDevanagariShaping() {
    auto& tables = TSVParser::parser();
    // Loaded once, whatever the language. While the table is missing, each call to
    // ParseLocalization looks for it again.
    if (_devanagariShaping.IsLoaded() || !tables.HasResource(DevanagariShaping::ConfigName)) return;
    _devanagariShaping.Load(tables.parseResource(DevanagariShaping::ConfigName));
}

} // namespace Quorvel::Tillwick
