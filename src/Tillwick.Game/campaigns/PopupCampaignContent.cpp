/*
 * Reads the key of an icon from JSON, and decides whether a requested text can be used to look
 * something up.
 */
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Game/save/SaveStringSafety.h"

namespace Quorvel::Tillwick {

const Kiln::JsonTable<VisualIdConfig>& VisualIdConfig::JsonFields() {
    static const auto table =
        Kiln::JsonTable<VisualIdConfig>().Required("icon_key", &VisualIdConfig::IconKey);
    return table;
}

std::optional<std::string> PopupCampaignContent::ToLookupKey(const std::optional<std::string>& requested) {
    // The test for a value must come first, as the others read the text. A usable key is returned
    // as it came, untrimmed.
    if (!requested || Kiln::Trim(*requested).empty() || SaveStringSafety::IsUnsafe(*requested))
        return std::nullopt;
    return requested;
}

} // namespace Quorvel::Tillwick
