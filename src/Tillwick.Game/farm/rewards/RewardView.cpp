#include "Tillwick.Game/farm/rewards/RewardView.h"

#include "Kiln/base/Format.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<RewardView> listed;

namespace {

const char* PictureOf(FeatureUnlock feature) {
    switch (feature) {
    case FeatureUnlock::planting:
        return "sprout";
    case FeatureUnlock::farm_shop:
        return "shop";
    case FeatureUnlock::cloud:
        return "rain";
    case FeatureUnlock::sun:
        return "sun";
    case FeatureUnlock::chickadee:
        return "chickadee/perched";
    case FeatureUnlock::market:
        return "tractor";
    case FeatureUnlock::daily_goals:
        return "goals";
    case FeatureUnlock::event_farms:
        return "map";
    case FeatureUnlock::daily_login_rewards:
        return "calendar";
    case FeatureUnlock::shoeboxes:
        return "shoebox";
    case FeatureUnlock::silo:
        return "silo/crate"; // the silo comes in a crate
    case FeatureUnlock::workshop:
        return "map/workshop";
    case FeatureUnlock::gems:
        return "gem";
    case FeatureUnlock::seeds:
        return "seeds";
    case FeatureUnlock::plot_disc_state:
        return "album";
    case FeatureUnlock::earnings_per_second: // these two unlock nothing that can be opened
    case FeatureUnlock::xpHarvest:
        return "";
    default:
        return "house";
    }
}

int LockedPieces(const Reward& reward, const PlayerData& player) {
    const auto* card = CardData::Find(player.CardDatas, reward.PlotName.value_or(""));
    const bool isKnown = card && card->CurrentCardLevel.Value() != CardLevel::Locked;
    return isKnown ? (reward.IntAmount() + 1) / 2 : reward.IntAmount();
}

} // namespace

void RewardView::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<RewardView>(info)
        .Member("Picture", &RewardView::Picture)
        .Member("Amount", &RewardView::Amount);
}

void RewardView::Init(const Reward& reward, const PlayerData& player, const ILocalizationService& texts) {
    _picture = {PictureOf(reward)};
    _amount = reward.Type == RewardType::unlock ? texts.Text("FarmerCareer.New")
                                                : GetRewardAmountText(reward, player);
}

std::string RewardView::PictureOf(const Reward& reward) {
    switch (reward.Type) {
    case RewardType::addToGems:
    case RewardType::dailyGems:
        return "gem";
    case RewardType::addToCoins:
    case RewardType::multiplyCoins:
        return "coins";
    case RewardType::addToSeeds:
    case RewardType::multiplySeeds:
    case RewardType::claimSeeds:
        return "sack";
    case RewardType::addToShoeboxes:
    case RewardType::shoeboxFromAdChanceTo:
        return "shoebox";
    case RewardType::multiplySun:
        return "sun";
    case RewardType::multiplyCloud:
        return "rain";
    case RewardType::addToExp:
        return "icons/level";
    case RewardType::addToHours: // these two pictures show the unit
        return "hours";
    case RewardType::addToDays:
        return "days";
    case RewardType::addToTime:
        return "stopwatch";
    case RewardType::addToResearchTokens:
        return "token";
    case RewardType::selectionGachabox:
        return "album";
    case RewardType::unlock:
        return Tillwick::PictureOf(reward.FeatureUnlock());
    default:
        return reward.PlotName.value_or("upgrade"); // the crop's picture, for pieces of its card
    }
}

std::string RewardView::GetRewardAmountText(const Reward& reward, const PlayerData& player) {
    if (reward.isMultiplyReward()) return PlayerNumbers::Factor(reward.Amount);
    switch (reward.Type) {
    case RewardType::addToSunMultiplier:
    case RewardType::addToCloudMultiplier:
        return "+" + PlayerNumbers::Factor(reward.IntAmount());
    case RewardType::multiplySun:
    case RewardType::multiplyCloud:
        return PlayerNumbers::Factor(reward.IntAmount());
    case RewardType::addToCropSelection:
        return Kiln::Format("+{0}", reward.IntAmount());
    case RewardType::uniqueGachaPiecesLocked:
        return std::to_string(LockedPieces(reward, player));
    default:
        if (reward.Amount > -10000 && reward.Amount < 10000) return std::to_string(reward.IntAmount());
        return PlayerNumbers::Amount(reward.Amount, 3);
    }
}

} // namespace Quorvel::Tillwick
