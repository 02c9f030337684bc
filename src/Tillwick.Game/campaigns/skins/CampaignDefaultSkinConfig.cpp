#include "Tillwick.Game/campaigns/skins/CampaignDefaultSkinConfig.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <algorithm>
#include <set>

namespace Quorvel::Tillwick {

CampaignDefaultSkinConfig::CampaignDefaultSkinConfig(std::vector<CampaignDefaults> rows)
    : _rows(std::move(rows)) {
    std::set<std::string> types;
    for (const auto& row : _rows)
        if (!types.insert(row.CampaignType).second)
            Debug::LogWarning("[Campaign] Duplicate campaignType '" + row.CampaignType +
                              "' in CampaignDefaultSkinConfig; the first row wins");
}

CampaignDefaultSkinConfig CampaignDefaultSkinConfig::Parse() {
    using namespace TSVExtracting;
    return TSVParser::parser().ParseResource<CampaignDefaultSkinConfig>(File, [](const TSVTable& rows) {
        return CampaignDefaultSkinConfig(ReadRows(rows, [](const TSVRow& row) {
            const auto empty = [](const std::string&) { return std::string(); };
            return CampaignDefaults{asString(row, 0, toError<std::string>()), asString(row, 1, empty),
                                    asString(row, 2, empty)};
        }));
    });
}

const CampaignDefaults* CampaignDefaultSkinConfig::TryGetDefaults(const std::string& campaignType) const {
    const auto row = std::ranges::find(_rows, campaignType, &CampaignDefaults::CampaignType);
    return row == _rows.end() ? nullptr : &*row;
}

std::vector<std::string> CampaignDefaultSkinConfig::DefaultBundleKeys() const {
    std::vector<std::string> keys;
    for (const auto& row : _rows)
        if (!row.PopupManifestKey.empty() && std::ranges::find(keys, row.PopupManifestKey) == keys.end())
            keys.push_back(row.PopupManifestKey);
    return keys;
}

} // namespace Quorvel::Tillwick
