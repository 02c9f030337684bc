/*
 * Parses two tables, one with the defaults of each campaign type and one with shared bundle keys,
 * and answers lookups from the parsed rows. The constructor only warns about a repeated type and
 * keeps all rows. No method changes the lists afterwards.
 */
#include "Tillwick.Game/campaigns/skins/CampaignDefaultSkinConfig.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <algorithm>
#include <set>

namespace Quorvel::Tillwick {

CampaignDefaultSkinConfig::CampaignDefaultSkinConfig(std::vector<CampaignDefaults> rows,
                                                     std::vector<std::string> sharedBundleKeys)
    : _rows(std::move(rows)), _sharedBundleKeys(std::move(sharedBundleKeys)) {
    std::set<std::string> types;
    for (const auto& row : _rows)
        if (!types.insert(row.CampaignType).second)
            Debug::LogWarning("[Campaign] Duplicate campaignType '" + row.CampaignType +
                              "' in CampaignDefaultSkinConfig; the first row wins");
}

CampaignDefaultSkinConfig CampaignDefaultSkinConfig::Parse() {
    using namespace TSVExtracting;
    auto& parser = TSVParser::parser();
    const auto readKey = [](const TSVRow& row) { return asString(row, 0, toError<std::string>()); };
    // Only the type is required. An empty popup key makes CampaignSkinResolver fail with
    // MissingDefaultSkin, while an empty icon key just means that the type has no icon.
    const auto readDefaults = [&](const TSVRow& row) {
        const auto empty = [](const std::string&) { return std::string(); };
        return CampaignDefaults{readKey(row), asString(row, 1, empty), asString(row, 2, empty)};
    };
    return CampaignDefaultSkinConfig(
        parser.ParseResource<std::vector<CampaignDefaults>>(
            File, [&](const TSVTable& rows) { return ReadRows(rows, readDefaults); }),
        parser.ParseResource<std::vector<std::string>>(
            SharedFile, [&](const TSVTable& rows) { return ReadRows(rows, readKey); }));
}

// Finds the first row that matches exactly, including case. The pointer leads into _rows, so it
// must not be kept longer than this object.
const CampaignDefaults* CampaignDefaultSkinConfig::TryGetDefaults(const std::string& campaignType) const {
    const auto row = std::ranges::find(_rows, campaignType, &CampaignDefaults::CampaignType);
    return row == _rows.end() ? nullptr : &*row;
}

// Keeps the order of the table: rows with A, no key, B and A give A, B. The bundle in a repeated
// type's later row is listed too, although TryGetDefaults never returns that row.
std::vector<std::string> CampaignDefaultSkinConfig::DefaultBundleKeys() const {
    std::vector<std::string> keys;
    for (const auto& row : _rows)
        if (!row.PopupManifestKey.empty() && std::ranges::find(keys, row.PopupManifestKey) == keys.end())
            keys.push_back(row.PopupManifestKey);
    return keys;
}

} // namespace Quorvel::Tillwick
