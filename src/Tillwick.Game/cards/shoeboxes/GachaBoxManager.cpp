/*
 * Turns swipes, watched ads and gem purchases into NewGachaBoxes events, and handles those events
 * in one place. The finders roll a chance and publish; the manager's own subscription then puts
 * the box in the stock through RewardService, or merely counts it. Initialize has to run before
 * boxes are published, or they would be announced but not added. Duplicate pieces from
 * GachaService are answered with gems here too.
 */
#include "Tillwick.Game/cards/shoeboxes/GachaBoxManager.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Random.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAdDrop.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static double Roll() { return Kiln::Random::Shared().NextDouble(); }

void GachaBoxManager::Initialize() {
    auto& farm = *_game.Farm;
    // Evaluated at each event, so the finds begin in the running session as soon as the player has
    // enough plots.
    const auto findsBoxes = [this](const auto&) {
        return _game.Player.MostPlotsUnlocked.Value() >= ShoeboxAdDrop::MinimumPlotsForDrop;
    };
    farm.Add(_rewardedAds.RewardEarned().Filter(findsBoxes).Subscribe([this](AdPlacement placement) {
        NewAdWatched(Kiln::EnumText(placement));
    }));
    farm.Add(_game.Plots.CollectSwipes.Filter(findsBoxes).Subscribe([this](const std::string& crop) {
        NewCollectionSwipe(crop);
    }));
    farm.Add(_game.Plots.HarvestSwipes.Filter(findsBoxes).Subscribe([this](const std::string& crop) {
        NewHarvestSwipe(crop);
    }));
    farm.Add(NewGachaBoxes.Subscribe([this](const BoxGained& box) { TakeBox(box); }));
    farm.Add(_gacha.DuplicatePieces.Subscribe([this](const UnlockPiece& piece) {
        if (piece.SkipAnimation) return; // the piece wasn't in a box
        _rewards.GiveReward({RewardType::addToGems, _game.settings.GemsFromDuplicates},
                            IncomeType::DuplicatePiece);
    }));

    // Raises a saved price that is below the minimum and leaves a higher one alone. With an
    // exponent of 6, a price of 500 becomes 1,000,000.
    auto& price = _game.Player.CoinGachaPrice;
    price.Set(BigDouble::Max(price.Value(),
                             BigDouble::create(1, _game.settings.MinimumExponentForCashGachaPurchase)));
}

void GachaBoxManager::NewCollectionSwipe(const std::string& crop) {
    // With a chance of 0.05, a roll of 0.03 brings a box and a roll of 0.05 doesn't. A chance of 0
    // brings none.
    if (Roll() < _game.settings.GachaBoxOnCollectSwipeChance)
        NewGachaBoxes.Publish({.GainType = eGainType::collectionSwipe, .GainDetail = crop});
}

void GachaBoxManager::NewHarvestSwipe(const std::string& crop) {
    if (Roll() < _game.settings.GachaBoxOnHarvestSwipeChance)
        NewGachaBoxes.Publish({.GainType = eGainType::harvestSwipe, .GainDetail = crop});
}

void GachaBoxManager::NewAdWatched(const std::string& placement) {
    if (ShoeboxAdDrop::ForCurrentPlayer(_game, _techTreeMultipliers).Drops(Roll()))
        NewGachaBoxes.Publish({.GainType = eGainType::ad, .GainDetail = placement});
}

void GachaBoxManager::NewPurchaseWithGems(const std::string& productId) {
    PurchasedWithGems.Publish(productId);
    // Sends one event per box, because TakeBox adds a single box for each event and doesn't read
    // BoxAmount.
    for (int i = 0; i < _game.settings.GachaBoxesWithGemPurchase; ++i)
        NewGachaBoxes.Publish({.GainType = eGainType::gemPurchase, .GainDetail = productId});
}

IncomeType GachaBoxManager::IncomeTypeOf(eGainType gain) {
    switch (gain) {
    case eGainType::ad:
        return IncomeType::Ad;
    case eGainType::harvestSwipe:
        return IncomeType::Prestige;
    case eGainType::gemPurchase:
        return IncomeType::GemShopPurchase;
    case eGainType::collectionSwipe:
        return IncomeType::CollectionSwipe;
    // Coin purchases would end up here, but TakeBox doesn't ask for their income type.
    default:
        return IncomeType::None;
    }
}

void GachaBoxManager::TakeBox(const BoxGained& box) {
    if (box.BoxType == eBoxType::normal && box.GainType != eGainType::coinPurchase) {
        _rewards.GiveReward({RewardType::addToShoeboxes, 1}, IncomeTypeOf(box.GainType));
        return; // RewardService has counted the box
    }
    // Boxes bought with coins and boxes of a special type get here. They count towards the
    // lifetime total, but aren't added to the stock.
    auto& lifetime = _game.Player.LifetimeShoeboxes;
    lifetime.Set(lifetime.Value() + 1);
}

} // namespace Quorvel::Tillwick
