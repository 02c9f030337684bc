/*
 * Maps the JSON fields of prices, rewards and tasks to their members. Each table is built at the
 * first call and shared by later ones.
 */
#include "Tillwick.Game/campaigns/ConfigParts.h"

#include "Kiln/json/JsonTable.h"

namespace Quorvel::Tillwick {

const Kiln::JsonTable<CurrencyConfig>& CurrencyConfig::JsonFields() {
    // Which of amount and iap_id matters depends on the currency, so neither is required. GEMS
    // without an amount still parses, and users must check Amount.
    static const auto table = Kiln::JsonTable<CurrencyConfig>()
                                  .Required("currency", &CurrencyConfig::Currency)
                                  .Optional("amount", &CurrencyConfig::Amount)
                                  .Optional("iap_id", &CurrencyConfig::IapId);
    return table;
}

const Kiln::JsonTable<RewardConfig>& RewardConfig::JsonFields() {
    // All three must be sent, so the default amount of 1 never stands in for a missing one.
    static const auto table = Kiln::JsonTable<RewardConfig>()
                                  .Required("reward_amount", &RewardConfig::RewardAmount)
                                  .Required("reward_id", &RewardConfig::RewardId)
                                  .Required("reward_delivery_location", &RewardConfig::DeliveryLocation);
    return table;
}

const Kiln::JsonTable<TaskConfig>& TaskConfig::JsonFields() {
    // An empty object is valid and keeps the defaults, None and 1.
    static const auto table = Kiln::JsonTable<TaskConfig>()
                                  .Optional("task_type", &TaskConfig::TaskType)
                                  .Optional("task_amount", &TaskConfig::TaskAmount);
    return table;
}

} // namespace Quorvel::Tillwick
