/*
 * Takes the gems for an offer, grants its rewards in order, and gives the gems back if granting
 * throws.
 */
#include "Tillwick.Game/offers/OfferSales.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"

namespace Quorvel::Tillwick {

bool OfferSales::Deliver(const OfferSale& sale) {
    const std::string type = Kiln::EnumText(sale.IncomeType);
    // The payment stands before the try block: if it throws itself, the caller gets the exception
    // and no refund is made.
    if (sale.GemPrice > 0)
        _game.Funds.SpendFunds(sale.GemPrice, CurrencyType::Gem, type, sale.OfferId + ":" + sale.Detail);
    try {
        for (const auto& reward : sale.Rewards)
            _rewards.GiveReward({.Reward = reward, .IncomeType = sale.IncomeType, .BundleId = sale.OfferId});
        return true;
    } catch (...) {
        Kiln::LogError("[" + type + "] granting the rewards of " + sale.OfferId, std::current_exception());
        // The first reward that throws also stops those after it. The full price is returned, and
        // the caller learns of the failure from the result, not from an exception.
        if (sale.GemPrice > 0) _game.Funds.GainFunds(sale.GemPrice, CurrencyType::Gem, type, "refund");
        return false;
    }
}

} // namespace Quorvel::Tillwick
