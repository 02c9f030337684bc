/*
 * Turns the text of table cells into rewards and reads PlotName in its other roles, as a minimum
 * or a feature. Commas separate rewards, and a capital X separates type, amount and name within
 * one.
 */
#include "Tillwick.Game/farm/rewards/Reward.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Core/data/ToEnum.h"
#include "Tillwick.Game/config/TSVExtracting.h"

namespace Quorvel::Tillwick {

const Reward Reward::NOT_IMPLEMENTED;

Reward Reward::parseReward(std::string_view text) {
    // "levelsToCropX1XCarrots" gives the type levelsToCrop, the amount 1 and the name Carrots.
    // With only two parts, PlotName stays unset, which differs from an empty name.
    const auto parts = Kiln::Split(text, 'X');
    Reward reward;
    reward.Type = TSVExtracting::asEnum<RewardType>(parts, 0, TSVExtracting::toError<RewardType>());
    reward.Amount = TSVExtracting::asBigDouble(parts, 1, TSVExtracting::toError<BigDouble>());
    if (parts.size() > 2) reward.PlotName = parts[2];
    return reward;
}

std::vector<Reward> Reward::ParseRewards(std::string_view cell) {
    std::vector<Reward> rewards;
    for (const auto& text : Kiln::Split(cell, ','))
        rewards.push_back(parseReward(text));
    return rewards;
}

BigDouble Reward::MinimumAmount() const {
    if (!PlotName) return 1;
    // PlotName may just as well hold a crop or a feature, so text that isn't a number counts as no
    // minimum.
    try {
        return BigDouble::Parse(*PlotName);
    } catch (const Kiln::Error&) {
        return 1;
    }
}

FeatureUnlock Reward::FeatureUnlock() const {
    return RXExt::ToEnum<Tillwick::FeatureUnlock>(PlotName.value_or(""));
}

bool Reward::isMultiplyReward() const {
    return Type == RewardType::multiplySeeds || Type == RewardType::multiplyCoins ||
           Type == RewardType::multiplyGlobal;
}

} // namespace Quorvel::Tillwick
