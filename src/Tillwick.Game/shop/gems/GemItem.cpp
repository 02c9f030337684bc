/*
 * Reads the items of the gem shop from a table and answers questions about their kind.
 * GemShopManager parses the list once when it is built, and the shop rows and analytics then work
 * with its items.
 */
#include "Tillwick.Game/shop/gems/GemItem.h"

#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

std::vector<GemItem> GemItem::ParseGemItems() {
    using namespace TSVExtracting;
    return TSVParser::parser().ParseResource<std::vector<GemItem>>("gems", [](const TSVTable& rows) {
        return ReadRows(rows, [](const TSVRow& row) {
            const auto text = toError<std::string>();
            // The values fill GemItem by position, so their order must match the order of its
            // fields. Column 1 of the table isn't read.
            return GemItem{asString(row, 0, text),
                           asInt(row, 2, toError<std::int32_t>()),
                           asString(row, 3, text),
                           asString(row, 4, text),
                           asEnum(row, 5, toError<GemRewardType>()),
                           asEnum(row, 6, toError<ObType>()),
                           asString(row, 7, text)};
        });
    });
}

int GemItem::TimeSkipHours() const {
    switch (rewardType) {
    case GemRewardType::addToTimeX1h:
        return 1;
    case GemRewardType::addToTimeX4h:
        return 4;
    case GemRewardType::addToTimeX12h:
        return 12;
    case GemRewardType::addToTimeX24h:
        return 24;
    case GemRewardType::addToTimeX48h:
        return 48;
    case GemRewardType::addToTimeX168h:
        return 168;
    // These kinds are listed instead of using a default, so that a compiler can warn here when a
    // new kind is added.
    case GemRewardType::profitX3:
    case GemRewardType::claimSeedsWithoutReset:
    case GemRewardType::gachaBoxes:
    case GemRewardType::goldenGacha:
    case GemRewardType::upgradeSiloOneLevel:
        break;
    }
    // Callers use 0 as the sign for "no time skip": GemMenuItem shows its explanation only above
    // 0.
    return 0;
}

bool GemItem::IsShoeboxGemReward() const {
    return rewardType == GemRewardType::gachaBoxes || rewardType == GemRewardType::goldenGacha;
}

// The keys are written out, so renaming a field doesn't change the names that are reported.
EventParameters GemItem::asDictionary() const {
    return {
        {"ProductID", ProductID},           {"Price", Price},           {"Title", Title},
        {"RewardText", RewardText},         {"RewardType", rewardType}, {"AddWorldObjectType", worldObject},
        {"thankYouLocKey", thankYouLocKey},
    };
}

} // namespace Quorvel::Tillwick
