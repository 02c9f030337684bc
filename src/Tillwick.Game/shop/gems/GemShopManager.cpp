/*
 * Sells gem items and picks which one to advertise. A purchase runs through BuyGemItem in a fixed
 * order: check, pay, give the contents, turn a thing golden, announce. Only a golden box can fail
 * after payment, and it then refunds the gems and ends the purchase early. The offers and amounts
 * are worked out from the same player data that purchases change, so they follow each purchase.
 */
#include "Tillwick.Game/shop/gems/GemShopManager.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Random.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/cards/shoeboxes/GachaBoxManager.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAnalytics.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/DangerousSeedsPopupMgr.h"
#include "Tillwick.Game/shop/gems/NotEnoughGemsPopup.h"
#include "Tillwick.Game/shop/page/MainShopData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"

#include <algorithm>

namespace Quorvel::Tillwick {

GemShopManager::GemShopManager(GameService& game, const Prestige& prestige, RewardService& rewards,
                               GachaService& gacha, GachaBoxManager& boxes, const ShoeboxAnalytics& analytics,
                               MainShopData& mainShop, const ILocalizationService& texts)
    : Items(GemItem::ParseGemItems()), _game(game), _prestige(prestige), _rewards(rewards), _gacha(gacha),
      _boxes(boxes), _analytics(analytics), _mainShop(mainShop), _texts(texts) {}

// Buying

static constexpr int moreProfit = 3;

void GemShopManager::BuyGemItem(const GemItem& item, bool bypassCheck) {
    // Read once before anything is given, so the check, the reward and the banner all use the same
    // number of seeds.
    const BigDouble seeds = _prestige.SeedsAvailable.Value();
    if (item.rewardType == GemRewardType::claimSeedsWithoutReset) {
        if (seeds < 1) return; // there is nothing to buy
        // No gems are spent yet. The popup receives the item, so that the purchase can be made
        // later with bypassCheck set.
        if (!bypassCheck && !okToBuyInstaSeed(seeds))
            return DangerousSeedsPopupMgr::Of(_game).setGemItemToBePurchased(item);
    }
    // SpendFunds both tests the balance and takes the gems. If it returns false, the player is
    // told how many are missing.
    if (!_game.Funds.SpendFunds(item.Price, CurrencyType::Gem, "GemShopPurchase",
                                Kiln::EnumText(item.rewardType)))
        return NotEnoughGemsPopup::Of(_game).Open(item.Price);
    // After a refund the item counts as not bought: nothing turns golden and OnGemItemPurchased
    // stays silent.
    if (!GiveContents(item, seeds)) return;
    TurnGolden(item.worldObject);
    // Comes last, so that subscribers find the reward given and the golden thing unlocked.
    OnGemItemPurchased.Publish(item);
}

bool GemShopManager::okToBuyInstaSeed(BigDouble seeds) const {
    // With 100 seeds owned, 60 available ones pass because 120 > 100, but 50 don't because 100
    // isn't more than 100. With none available the result is false.
    return seeds * 2 > _game.CurrentLocation.PrestigePoints.Value();
}

bool GemShopManager::GiveContents(const GemItem& item, BigDouble seeds) {
    const auto give = [this](RewardType type, BigDouble amount) {
        _rewards.GiveReward({type, amount}, IncomeType::GemShopPurchase);
    };
    switch (item.rewardType) {
    case GemRewardType::profitX3:
        give(RewardType::multiplyGlobal, moreProfit);
        // The multiplier is read after the reward is given, so the banner tells the player's
        // current total instead of the 3 that was bought.
        ShowBanner(item, item.thankYouLocKey, std::to_string(_game.Player.gemBonusMultiplier.Value()));
        break;
    case GemRewardType::claimSeedsWithoutReset:
        give(RewardType::addToSeeds, seeds);
        ShowBanner(item, item.thankYouLocKey, PlayerNumbers::Amount(seeds));
        break;
    case GemRewardType::gachaBoxes:
        _boxes.NewPurchaseWithGems(item.ProductID);
        TrackShoeboxPurchase(item, true);
        break;
    case GemRewardType::goldenGacha:
        // The only kind that can fail after payment, so its result decides whether the purchase
        // goes on.
        return OpenGoldenBox(item);
    case GemRewardType::upgradeSiloOneLevel:
        give(RewardType::upgradeSilo, 1);
        break;
    case GemRewardType::addToTimeX1h:
    case GemRewardType::addToTimeX4h:
    case GemRewardType::addToTimeX12h:
    case GemRewardType::addToTimeX24h:
    case GemRewardType::addToTimeX48h:
    case GemRewardType::addToTimeX168h:
        give(RewardType::addToHours, item.TimeSkipHours()); // no banner, because the farm shows the result
        break;
    }
    return true;
}

bool GemShopManager::OpenGoldenBox(const GemItem& item) {
    const bool isDelivered = _gacha.BuyUniquePiece();
    // The price has already been paid, so a box that can't be delivered gives back exactly
    // item.Price.
    if (!isDelivered) _rewards.GiveReward({RewardType::addToGems, item.Price}, IncomeType::GemShopPurchase);
    // Failed deliveries are reported too, with delivered set to false, so analytics can tell them
    // from real purchases.
    TrackShoeboxPurchase(item, isDelivered);
    ShowBanner(item, isDelivered ? item.thankYouLocKey : "Main.notification.checkConnection");
    return isDelivered;
}

void GemShopManager::TrackShoeboxPurchase(const GemItem& item, bool delivered) const {
    _analytics.TrackPurchased(ShoeboxEventParams::GemPurchase(item.ProductID, item.Price, delivered));
}

void GemShopManager::TurnGolden(ObType thing) {
    auto& golden = _game.Player.UnlockedGoldenItemIDs;
    const auto id = Kiln::EnumText(thing);
    // Items can be bought repeatedly, but an id may enter the list only once. GoldenItemManager
    // reacts to each id that is added.
    if (thing != ObType::None && !golden.Contains(id)) golden.Add(id);
}

void GemShopManager::ShowBanner(const GemItem& item, const std::string& textKey,
                                const std::string& amount) const {
    _game.UI->Notifications->MakeNotificationBannerObject(_texts.Text(textKey, {amount}),
                                                          {"GemItems/" + item.ProductID});
}

// Offering

Kiln::Stream<std::string> GemShopManager::AmountOf(const GemItem& item) const {
    if (item.rewardType == GemRewardType::profitX3) // each further purchase multiplies by less
        return _game.Player.gemBonusMultiplier.Map([](std::int32_t owned) {
            // Shows the gain of one more purchase, not the new total: if the multiplier would rise
            // from 3 to 6, the text says 2. Dividing as BigDouble keeps fractions such as 1.5.
            return PlayerNumbers::Amount(BigDouble(RewardService::GlobalBonusWith(moreProfit, owned)) /
                                         owned);
        });
    // Below one seed the text must be exactly "0", because GemMenuItem compares with it to block
    // the button. The limit matches the one in BuyGemItem.
    if (item.rewardType == GemRewardType::claimSeedsWithoutReset)
        return _prestige.SeedsAvailable.Map(
            [](BigDouble seeds) { return seeds < 1 ? "0" : PlayerNumbers::Amount(seeds); });
    if (item.rewardType == GemRewardType::gachaBoxes)
        return Kiln::Just(std::to_string(_game.settings.GachaBoxesWithGemPurchase));
    // An empty text means that the item has no number, not that it brings nothing.
    return Kiln::Just(std::string());
}

// Items are compared by address, so excludeItem must point into Items, as an earlier result does.
// Passing a copy would exclude nothing. The returned pointer stays valid as long as this manager,
// because Items is const.
const GemItem* GemShopManager::getNewGemOffer(const GemItem* excludeItem) const {
    std::vector<const GemItem*> offers;
    for (const auto& item : Items)
        if (&item != excludeItem && CanBeOffered(item)) offers.push_back(&item);
    if (offers.empty()) return nullptr;

    std::vector<const GemItem*> golden;
    std::ranges::copy_if(offers, std::back_inserter(golden),
                         [this](const auto* item) { return IsNewGold(*item); });
    // Offers can't be empty here, since that case has already returned null.
    if (golden.empty()) return Kiln::Random::Shared().PickFrom(offers);
    // Compares by Price. Among new golden items for 300 and 500 gems, the one for 300 is returned,
    // even if an item without gold costs less.
    return *std::ranges::min_element(golden, {}, &GemItem::Price);
}

// Used both to make the request and to recognise it, so the two functions can't drift apart.
static constexpr const char* GemsContentType = "IAPUpgrades";

void GemShopManager::SetScrollTargetToGems() { _mainShop.ScrollToType(GemsContentType); }

bool GemShopManager::IsScrollToGemsPending() const {
    const auto* section = _mainShop.ScrollToContent.Value();
    // The target is null while no scroll is requested, and it may also be another section.
    return section && section->Type == GemsContentType;
}

bool GemShopManager::CanBeOffered(const GemItem& item) const {
    switch (item.rewardType) {
    case GemRewardType::profitX3:
        return _game.IsMainLocation();
    case GemRewardType::claimSeedsWithoutReset:
        // Uses the same rule as the purchase, so an advertised seed item doesn't lead to the
        // warning popup unless the numbers change in between.
        return okToBuyInstaSeed(_prestige.SeedsAvailable.Value());
    case GemRewardType::gachaBoxes:
    case GemRewardType::goldenGacha:
        // Shoeboxes are advertised only at the main location and from 9 unlocked plots on. This
        // limits the offers, not BuyGemItem.
        return _game.IsMainLocation() && _game.Player.MostPlotsUnlocked.Value() >= 9;
    default:
        return true;
    }
}

// ObType::None is ruled out first, because it is never added to the list and would otherwise look
// like something still to unlock.
bool GemShopManager::IsNewGold(const GemItem& item) const {
    return item.worldObject != ObType::None &&
           !_game.Player.UnlockedGoldenItemIDs.Contains(Kiln::EnumText(item.worldObject));
}

} // namespace Quorvel::Tillwick
