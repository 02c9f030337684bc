#include "Tillwick.Game/campaigns/skins/CampaignDefaultSkinConfig.h"

#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <algorithm>

namespace Quorvel::Tillwick {

CampaignDefaultSkinConfig CampaignDefaultSkinConfig::Parse() {
    using namespace TSVExtracting;
    return TSVParser::parser().ParseResource<CampaignDefaultSkinConfig>(File, [](const TSVTable& rows) {
        return CampaignDefaultSkinConfig(ReadRows(rows, [](const TSVRow& row) {
            const auto empty = [](const std::string&) { return std::string(); };
            return CampaignDefaults{asString(row, 0, toError<std::string>()),
                                    asString(row, 1, toError<std::string>()), asString(row, 2, empty)};
        }));
    });
}

const CampaignDefaults* CampaignDefaultSkinConfig::TryGetDefaults(const std::string& campaignType) const {
    const auto row = std::ranges::find(_rows, campaignType, &CampaignDefaults::CampaignType);
    return row == _rows.end() ? nullptr : &*row;
}

std::vector<std::string> CampaignDefaultBundleKeys::Keys() const {
    std::vector<std::string> keys;
    for (const auto& row : _config.Defaults())
        keys.push_back(row.PopupManifestKey);
    return keys;
}

} // namespace Quorvel::Tillwick
