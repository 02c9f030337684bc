/*
 * Builds the rows that describe what a shop item brings, and tells whether a type of reward has
 * been bought on the farm. Each row is made from one template with one reward as its argument, and
 * turns that reward into a localized text; for factors and beds, the text follows their present
 * values. The check for owned rewards looks at purchase counts instead and doesn't depend on the
 * rows.
 */
#include "Tillwick.Game/events/shop/EventShopItemRewards.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/events/EventMultipliers.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventShopItemRewardObjects> listedObjects;
static const Kiln::Listed<EventShopItemRewardDescriptions> listedDescriptions;
static const Kiln::Listed<EventShopOwnedRewardContext> listedOwned;

void EventShopItemRewardObjects::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventShopItemRewardObjects>(info).Field("Template", &EventShopItemRewardObjects::_template);
}

void EventShopItemRewardObjects::OnCreated() {
    for (const auto& reward : _item->Rewards)
        if (reward.Type != RewardType::eventVip)
            _instantiator->InstantiateWithObjectContext(_template, reward, &Object());
}

void EventShopItemRewardDescriptions::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventShopItemRewardDescriptions>(info)
        .Field("LocalizationKeyTemplate", &EventShopItemRewardDescriptions::LocalizationKeyTemplate)
        .Member("Description", &EventShopItemRewardDescriptions::Description);
}

Kiln::Stream<std::string> EventShopItemRewardDescriptions::Description() const {
    // The reward is added to the factor, not multiplied with it: at a factor of 2, an amount of 3
    // passes 2 and 5 to the text. Mapping the stream keeps both numbers right when the factor
    // changes.
    const auto raised = [this](const auto& factor) {
        return factor.Map([this](const BigDouble& now) {
            return Text({PlayerNumbers::Factor(now), PlayerNumbers::Factor(now + _reward.Amount)});
        });
    };
    switch (_reward.Type) {
    case RewardType::multiplyEventProfits:
        return raised(_bought->EventProfitMultiplier);
    case RewardType::multiplyEventProductionSpeed:
        return raised(_bought->EventProductionSpeedMultiplierInverse);
    case RewardType::multiplyEventSun:
        return raised(_weather->ConstantSunBonus);
    case RewardType::multiplyEventCloud:
        return raised(_weather->CurrentRainCropMultiplierWhenRaining);
    case RewardType::openPlotsNext:
    case RewardType::openPlotsFromStart:
        return _rewards->RewardAmount(_reward, IncomeType::Event).Map([this](const BigDouble& beds) {
            return Text({PlayerNumbers::Amount(beds)});
        });
    default:
        break;
    }
    // The float picks the format and is itself shown below 1000: 999 goes to Localized, while 1000
    // goes to Amount as a BigDouble.
    const float amount = _reward.Amount.ToFloat();
    // PlayerNumbers::Amount would show 0.5 as "0.0".
    return Kiln::Just(
        Text({amount < 1000 ? PlayerNumbers::Localized(amount) : PlayerNumbers::Amount(_reward.Amount)}));
}

// The reward type's text replaces {0} in the template, so each type shown needs a text under its
// own key.
std::string EventShopItemRewardDescriptions::Text(const std::vector<Kiln::FormatValue>& arguments) const {
    return _texts->Text(Kiln::Format(LocalizationKeyTemplate, Kiln::EnumText(_reward.Type)), arguments);
}

void EventShopOwnedRewardContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventShopOwnedRewardContext>(info)
        .Field("rewardType", &EventShopOwnedRewardContext::rewardType)
        .Member("HasBoughtTheReward", &EventShopOwnedRewardContext::HasBoughtTheReward);
}

Kiln::Stream<bool> EventShopOwnedRewardContext::HasBoughtTheReward() const {
    // Items are picked once, when the stream is made; after that only their counts are followed.
    // An item that has the type twice is added once.
    std::vector<Kiln::Stream<bool>> bought;
    for (const auto& purchases : _farm->Purchases)
        if (std::ranges::find(purchases->ItemData->Rewards, rewardType, &Reward::Type) !=
            purchases->ItemData->Rewards.end())
            bought.push_back(purchases->PurchasedAmount.Map([](int times) { return times > 0; }));
    // Distinct keeps a second purchase from sending true again.
    return RXExt::CombineLatestAnyTrue(bought).Distinct();
}

} // namespace Quorvel::Tillwick
