/*
 * Gives the text for the amount of one reward as a stream, which is registered as the member
 * "Amount". The reward must be set through Init first, since its type chooses the kind of text.
 * Rewards that multiply follow the stream of the reward service, while the others wrap a text that
 * is made once, when Amount is called.
 */
#include "Tillwick.Game/offers/OfferResourceItem.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILanguageService.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/texts/PluralRules.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<OfferResourceItem> listed;

void OfferResourceItem::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<OfferResourceItem>(info).Member("Amount", &OfferResourceItem::Amount);
}

Kiln::Stream<std::string> OfferResourceItem::Amount() const {
    switch (_reward.Type) {
    case RewardType::multiplyCoins:
    case RewardType::multiplySeeds:
        // The number depends on more than the reward itself, so it is mapped from a stream and
        // formatted anew for each value.
        return _rewards->RewardAmount(_reward, IncomeType::Iap).Map([](BigDouble amount) {
            return PlayerNumbers::Amount(amount);
        });
    case RewardType::addToHours:
    case RewardType::addToTime:
        return Kiln::Just(TimeText("addToTimeOneHour.Text", "brusk.bundle.addToTime.Text"));
    case RewardType::addToDays:
    case RewardType::dailyGems:
        return Kiln::Just(TimeText("addToTimeOneDay.Text", "addToTimeDays.Text"));
    default:
        return Kiln::Just(RewardView::GetRewardAmountText(_reward, *_player));
    }
}

std::string OfferResourceItem::TimeText(const std::string& one, const std::string& several) const {
    const int amount = _reward.IntAmount();
    // The rule for the singular depends on the language, so this isn't a plain comparison with 1.
    // Both texts receive the number, and either may show it.
    return _texts->Text(PluralRules::IsOne(_language->Language(), amount) ? one : several, {amount});
}

} // namespace Quorvel::Tillwick
