/*
 * Grants rewards and tells subscribers what changed. Products, seeds from prestige, unpaid sun
 * coins and missing features all end in GiveReward, which looks up the group of the type in
 * RewardKind and hands the reward to GiveResource, GiveBooster or GiveToCrop. Those write to the
 * player's data or pass the work on to the funds, purchases, time skip or gacha service.
 * RewardAmount works out what a reward is worth right now, and GiveResource pays by it. Seeds from
 * prestige are paid only once Initialize has subscribed to them.
 */
#include "Tillwick.Game/farm/rewards/RewardService.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Random.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/timeskip/TimeSkipService.h"
#include "Tillwick.Game/save/GameFeatures.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/CouponGrant.h"
#include "Tillwick.Game/shop/store/IAPItem.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Tillwick {

namespace {

// Returns the error instead of raising it, so that callers write "throw" themselves and the
// compiler sees that the path ends there.
Kiln::InvalidOperationError Unknown(RewardType type) {
    return Kiln::InvalidOperationError("Don't know what to do with reward: " + Kiln::EnumText(type));
}

template <class T> void Raise(Kiln::Property<T>& property, T by) { property.Set(property.Value() + by); }

} // namespace

void RewardService::Initialize() {
    _game.Farm->Add(_prestige.seedsFromPrestige.Subscribe([this](BigDouble seeds) {
        // A prestige that yields no seeds grants nothing, so subscribers to RewardGiven don't hear
        // of an empty reward.
        if (seeds > 0) GiveReward({RewardType::addToSeeds, seeds}, IncomeType::Prestige);
    }));
}

// Can run repeatedly with the same list: a feature that is already on is skipped, so it causes no
// second notice. Rewards of other types are ignored. An unlock whose name isn't a feature raises
// an error and ends the loop.
void RewardService::EnsureFeatures(const std::vector<Reward>& rewards) {
    for (const auto& reward : rewards)
        if (reward.Type == RewardType::unlock && !ToFeature(reward.FeatureUnlock()).Value())
            GiveReward(reward, IncomeType::Gameplay);
}

// Clears the coins before paying them, so that subscribers to the reward can't pay them again.
void RewardService::PaySunCoins() {
    const auto coins = std::exchange(_game.CurrentLocation.UnpaidSunCoins, BigDouble::ZERO);
    if (coins > 0) GiveReward({RewardType::addToCoins, coins}, IncomeType::Sun);
}

// Grants first and publishes afterwards, so subscribers see the new state, and a grant that raises
// an error sends no notice. Resource rewards also report the balance before and after.
RewardGiven RewardService::GiveReward(const GiveRewardPayload& payload) {
    const auto& reward = payload.Reward;
    Tillwick::RewardGiven notice{.Reward = reward, .Source = payload.IncomeType};
    switch (RewardKind::Of(reward.Type).Group) {
    case RewardGroup::Resource:
        notice = GiveResource(reward, payload.IncomeType);
        break;
    case RewardGroup::Booster:
        GiveBooster(reward);
        break;
    case RewardGroup::Crop:
        GiveToCrop(reward, payload.CropName);
        notice.PlotName = payload.CropName;
        break;
    case RewardGroup::Event:
    case RewardGroup::None:
        throw Unknown(reward.Type);
    }
    // Has to follow the switch: GiveResource returns a whole new notice that replaces the first
    // one, and an id set earlier would be lost.
    notice.BundleId = payload.BundleId;
    RewardGiven.Publish(notice);
    return notice;
}

// Products

void RewardService::AddGrantedIAPReward(const IAPItem& product, IncomeType incomeType,
                                        const std::optional<CouponGrant>& coupon) {
    // Works on a copy, so the amount from a coupon applies to this grant alone and the product
    // keeps its own. The extra rewards aren't touched by the coupon.
    auto main = product.Reward;
    if (coupon) main.Amount = CouponGrant::MainRewardGems(product, coupon);
    GiveOfProduct(main, incomeType, product.BundleId);
    for (const auto& extra : product.ExtraRewards)
        GiveOfProduct(extra, incomeType, product.BundleId);
    // Only durable products are remembered, and each id once, even if the same product is granted
    // again.
    auto& owned = _game.Player.OwnedDurableBundleIDs;
    if (product.IAPType == IAPType::durable && std::ranges::count(owned, product.BundleId) == 0)
        owned.push_back(product.BundleId);
}

void RewardService::AddIAPReward(const IAPItem& product, IncomeType incomeType) {
    AddGrantedIAPReward(product, incomeType, {});
}

void RewardService::GiveOfProduct(const Reward& reward, IncomeType incomeType, const std::string& bundleId) {
    const bool isPaidElsewhere = reward.Type == RewardType::completeEventGoals; // paid by another service
    // A product without a main reward has the type none, which GiveReward would refuse with an
    // error.
    if (reward.Type == RewardType::none || isPaidElsewhere) return;
    // Each reward of a product gets its own RunSafely call, labelled with the product's id. For a
    // crop reward, PlotName names the crop and becomes the payload's CropName; for the others
    // CropName stays empty.
    Kiln::RunSafely("granting the reward of " + bundleId, [&] {
        GiveReward({reward, incomeType, reward.isCropReward() ? reward.PlotName.value_or("") : "", bundleId});
    });
}

// Balances

RewardGiven RewardService::GiveResource(const Reward& reward, IncomeType incomeType) {
    const auto currency = RewardKind::Of(reward.Type).Currency;
    // Read before anything is paid. BalanceOf has to read the same balance that the branches below
    // raise, or Before and After wouldn't show the gain.
    const BigDouble before = BalanceOf(currency);
    if (currency == CurrencyType::Gacha) {
        // Shoeboxes count twice: as unopened ones, which are the reported balance, and in the
        // lifetime total. Like experience, they are added directly and take the plain amount of
        // the reward.
        Raise(_game.Player.UnopenedNormalGachaBoxes, reward.IntAmount());
        Raise(_game.Player.LifetimeShoeboxes, reward.IntAmount());
    } else if (currency == CurrencyType::Exp) {
        Raise(_game.Player.Experience, reward.Amount.ToFloat());
    } else {
        // The amount is computed at this moment, so a multiplying reward pays by the balance the
        // player has now, and claimSeeds by the seeds available now.
        _game.Funds.GainFunds(RewardAmount(reward, incomeType).Value(), currency, Kiln::EnumText(incomeType),
                              "not specified");
    }
    return {.Reward = reward,
            .Source = incomeType,
            .Currency = currency,
            .Before = before,
            .After = BalanceOf(currency)};
}

BigDouble RewardService::BalanceOf(CurrencyType currency) const {
    const auto& player = _game.Player;
    switch (currency) {
    case CurrencyType::Gem:
        return player.Gems.Value();
    case CurrencyType::Gacha:
        return player.UnopenedNormalGachaBoxes.Value();
    case CurrencyType::Exp:
        return player.Experience.Value();
    default:
        return _game.Funds.CurrentBalance(currency);
    }
}

Kiln::ReadOnlyProperty<BigDouble> RewardService::RewardAmount(const Reward& reward,
                                                              IncomeType incomeType) const {
    // The result is a property that keeps following its source, so it can be watched as well as
    // read once. Types without a case of their own give a fixed property with the plain amount.
    // The functions given to Map run after this method has returned: they copy the reward or its
    // amount, but refer to the plots of _game, which have to outlive the property.
    const auto& settings = _game.settings;
    const auto& location = _game.CurrentLocation;
    const auto& plots = _game.Plots;
    // Serves only as a signal. The functions below ignore the count and look up the locked plots
    // anew when it changes.
    const auto unlocked = plots.UnlockedPlots.Count();
    const int amount = reward.IntAmount();
    switch (reward.Type) {
    case RewardType::multiplyCoins:
        return ShareOfBalance(reward, location.Money,
                              Minimum(reward, incomeType, settings.GiftMinCoins, settings.OfferMinCoins));
    case RewardType::multiplySeeds:
        return ShareOfBalance(reward, location.PrestigePoints,
                              Minimum(reward, incomeType, settings.GiftMinSeeds, settings.OfferMinSeeds));
    case RewardType::claimSeeds:
        return _prestige.SeedsAvailable
            .Map([reward](BigDouble seeds) {
                // With an amount of 2 and 300 seeds available this gives 600. With none available
                // it still gives the minimum, which is 1 unless PlotName holds a number.
                return BigDouble::Max(reward.MinimumAmount(), reward.Amount * seeds);
            })
            .ToProperty();
    case RewardType::openPlotsNext:
        // Never more than there are plots left to open: an amount of 5 with 3 locked plots gives
        // 3.
        return unlocked
            .Map([amount, &plots](std::size_t) { return BigDouble(std::min(amount, plots.CountLocked())); })
            .ToProperty();
    case RewardType::openPlotsFromStart:
        return unlocked.Map([amount, &plots](std::size_t) { return BigDouble(plots.CountLocked(amount)); })
            .ToProperty();
    default:
        return Kiln::Property<BigDouble>(reward.Amount);
    }
}

// A factor of 2 pays as much as the player has.
Kiln::ReadOnlyProperty<BigDouble> RewardService::ShareOfBalance(const Reward& reward,
                                                                const Kiln::Property<BigDouble>& balance,
                                                                BigDouble minimum) const {
    // The amount is a factor, of which only the part above 1 is paid. A factor of 1.5 on a balance
    // of 1000 gives 500, but 800 if that is the minimum. Rounding comes last, so it applies to the
    // minimum too.
    return balance
        .Map([share = reward.Amount - 1, minimum](BigDouble owned) {
            return BigDouble::Max(minimum, owned * share).RoundSmall();
        })
        .ToProperty();
}

BigDouble RewardService::Minimum(const Reward& reward, IncomeType incomeType, std::int64_t gift,
                                 std::int64_t offer) const {
    // Gifts, gacha boxes and daily logins take the gift setting and ignore a minimum in the reward
    // itself. Purchases take the larger one: an offer minimum of 500 beats 200 in the reward.
    // Other sources use the reward's own minimum, or 1.
    switch (incomeType) {
    case IncomeType::Gachabox:
    case IncomeType::Gift:
    case IncomeType::DailyLogin:
        return gift;
    case IncomeType::Iap:
        return BigDouble::Max(offer, reward.MinimumAmount());
    default:
        return reward.MinimumAmount();
    }
}

// Boosters

void RewardService::GiveBooster(const Reward& reward) {
    // Two kinds of effect need telling apart. The Durable multipliers and the ad chance are
    // replaced: a multiplySun of 2 after one of 3 leaves 2. Types that use Raise add up over
    // several grants. Replaced values take the amount as a float, added ones as a whole number.
    auto& player = _game.Player;
    const int n = reward.IntAmount();
    const float f = reward.Amount.ToFloat();
    switch (reward.Type) {
    case RewardType::multiplySun:
        return player.DurableSunBonusMultiplier.Set(f);
    case RewardType::multiplyCloud:
        return player.DurableCloudBonusMultiplier.Set(f);
    case RewardType::multiplyMarketSeeds:
        return player.DurableMarketSeedMultiplier.Set(f);
    case RewardType::multiplyOfflineCoins:
        return player.DurableOfflineCoinMultiplier.Set(f);
    case RewardType::multiplyOnlineProfits:
        return player.DurableOnlineProfitsMultiplier.Set(f);
    case RewardType::multiplyProfitPerSeed:
        return player.DurableProfitPerSeedMultiplier.Set(f);
    case RewardType::multiplyProductionTime:
        return player.DurableProductionTimeMultiplier.Set(f);
    case RewardType::shoeboxFromAdChanceTo:
        player.DurableShoeboxFromAdChance = f;
        return;
    case RewardType::multiplyGlobal:
        // Neither replaced nor simply added: GlobalBonusWith works out the new bonus from the
        // amount and the current one.
        return player.gemBonusMultiplier.Set(GlobalBonusWith(n, player.gemBonusMultiplier.Value()));
    case RewardType::upgradeSilo:
        return Raise(player.PurchasedSiloLevel, n);
    case RewardType::addToCropSelection:
        return Raise(player.DurableAddToGachaSelection, n);
    case RewardType::addToSunMultiplier:
        return Raise(player.AddToSunMultiplier, n);
    case RewardType::addToCloudMultiplier:
        return Raise(player.AddToCloudMultiplier, n);
    case RewardType::addDailyFreeShoebox:
        return Raise(player.DurableFreeDailyShoeboxes, n);
    case RewardType::addToHours:
    case RewardType::addToTime:
        // Apply counts in hours, and addToTime is handled as hours too. The case below converts
        // days, so 2 days become 48.
        _timeSkip.Apply(n);
        return;
    case RewardType::addToDays:
        _timeSkip.Apply(n * 24);
        return;
    case RewardType::completeEventGoals:
        return CompleteEventGoals(reward.PlotName.value_or(""));
    case RewardType::dailyGems:
        return ExtendGemSubscription(n);
    case RewardType::unlock:
        return ToFeature(reward.FeatureUnlock()).Set(true);
    case RewardType::openPlotsNext:
        // Here only the number of plots is limited, while openPlotsFromStart also limits the
        // position. If plots 1 and 2 are open and the rest locked, an amount of 3 opens 3, 4 and 5
        // here, but only plot 3 there.
        return OpenPlots(static_cast<int>(_game.Plots.Size()), n);
    case RewardType::openPlotsFromStart:
        return OpenPlots(n, n);
    default:
        // Reached by a type that the table lists as a booster but that has no case here. A new
        // booster needs both.
        throw Unknown(reward.Type);
    }
}

void RewardService::CompleteEventGoals(const std::string& eventId) {
    const auto* state = _game.Player.EventStates.Find(eventId);
    // The event needs a state in the player's data already; none is created here. Rewards of
    // products don't get this far, since GiveOfProduct skips this type.
    if (!state) throw Kiln::KeyError("There is no event \"" + eventId + "\".");
    for (const auto& goal : (*state)->GoalStates)
        goal->CurrentAmount.Set(goal->TargetAmount);
}

void RewardService::ExtendGemSubscription(int days) {
    auto& end = _game.Player.GemSubscriptionEndTime;
    const auto today = _game.timeService.GetBeginningOfDay(_game.timeService.NowUTC());
    // Days are added to a subscription that still runs; otherwise they count from the beginning of
    // yesterday. On the 10th, 7 more days turn an end on the 12th into the 19th, while one that
    // ended long ago becomes the 16th.
    end.Set(std::max(end.Value(), today - Kiln::TimeSpan::FromDays(1)) + Kiln::TimeSpan::FromDays(days));
}

void RewardService::OpenPlots(int lastPosition, int atMost) {
    // Positions start at 1, and a limit beyond the last plot is cut to the size of the farm.
    const int last = std::min(lastPosition, static_cast<int>(_game.Plots.Size()));
    for (int position = 1; position <= last && atMost > 0; ++position) {
        auto& plot = _game.Plots.At(position);
        // A plot that is already open is passed over without using up any of atMost.
        if (!plot.State->Locked.Value()) continue;
        _purchases.ActivateAndUnlockPlotWithCropForFree(plot, AnyCropFor(plot));
        --atMost;
    }
}

// Picks one of the crops that the player could choose for the plot.
std::string RewardService::AnyCropFor(const PlotManager& plot) const {
    const auto& crops = _game.Plots.PlotData;
    auto names = crops.getPlotNamesForPosition(plot.Data->FarmPosition);
    // Default crops stay in the list even while their card is locked, so a position that has one
    // can't end up without a choice. Other crops need a card that is at least unlocked.
    std::erase_if(names, [&](const std::string& name) {
        return !crops.isDefaultPlot(name) && CardOf(name).CurrentCardLevel.Value() == CardLevel::Locked;
    });
    return Kiln::Random::Shared().PickFrom(names);
}

// Crops

void RewardService::GiveToCrop(const Reward& reward, const std::string& cropName) {
    const int n = reward.IntAmount();
    switch (reward.Type) {
    case RewardType::randomGachaPieces:
        return GivePieces(cropName, n, false);
    case RewardType::uniqueGachaPieces:
        return GivePieces(cropName, n, true);
    case RewardType::uniqueGachaPiecesLocked: {
        const bool isLocked = CardOf(cropName).CurrentCardLevel.Value() == CardLevel::Locked;
        // For a card that is already unlocked the count is halved and rounded up: 5 pieces become
        // 3, and 1 stays 1. The lock is read before any piece is given.
        return GivePieces(cropName, isLocked ? n : (n + 1) / 2, true);
    }
    case RewardType::levelsToCrop:
        return CardOf(cropName).AddCardLevels(n);
    default:
        throw Unknown(reward.Type);
    }
}

void RewardService::GivePieces(const std::string& cropName, int count, bool unique) {
    // Checked before the loop, so a missing service raises an error before any piece is given.
    // Levels for a crop work without it.
    if (!_gacha)
        throw Kiln::InvalidOperationError("Pieces of cards need the gacha service, which is missing.");
    Debuggable::debug(*this, "Add " + std::to_string(count) + " pieces to " + cropName + ". Unique " +
                                 (unique ? "True" : "False"));
    // Pieces are handed over one at a time, and each call gets the unique flag, so the gacha
    // service handles every piece separately.
    for (int i = 0; i < count; ++i)
        _gacha->GivePieceToCrop(cropName, unique);
}

CardData& RewardService::CardOf(const std::string& cropName) const {
    return *CardData::Of(_game.Player.CardDatas, cropName);
}

// Features

Kiln::Property<bool>& RewardService::ToFeature(FeatureUnlock unlock) const {
    return ToFeature(*_game.Player.Features, unlock);
}

// Returns the property itself, so the same lookup serves EnsureFeatures for reading and
// GiveBooster for switching on. The switch has no default, which lets compilers warn about a
// feature without a case.
Kiln::Property<bool>& RewardService::ToFeature(GameFeatures& features, FeatureUnlock unlock) {
    switch (unlock) {
    case FeatureUnlock::planting:
        return features.Planting;
    case FeatureUnlock::farm_shop:
        return features.FarmShop;
    case FeatureUnlock::cloud:
        return features.Cloud;
    case FeatureUnlock::sun:
        return features.Sun;
    case FeatureUnlock::chickadee:
        return features.Chickadee;
    case FeatureUnlock::market:
        return features.Market;
    case FeatureUnlock::daily_goals:
        return features.DailyGoals;
    case FeatureUnlock::event_farms:
        return features.EventFarms;
    case FeatureUnlock::daily_login_rewards:
        return features.DailyLoginRewards;
    case FeatureUnlock::shoeboxes:
        return features.ShoeBoxes;
    case FeatureUnlock::silo:
        return features.Silo;
    case FeatureUnlock::workshop:
        return features.Workshop;
    case FeatureUnlock::gifting:
        return features.Gifting;
    case FeatureUnlock::gems:
        return features.Gems;
    case FeatureUnlock::seeds:
        return features.Seeds;
    case FeatureUnlock::plot_disc_state:
        return features.PlotDiscState;
    case FeatureUnlock::earnings_per_second:
        return features.EarningsPerSecond;
    case FeatureUnlock::more_games:
        return features.MoreGames;
    case FeatureUnlock::xpHarvest:
        return features.XpHarvest;
    }
    // Reached only by a value that has no case above. The error gives its number, since there may
    // be no name for it.
    throw Kiln::ArgumentError("Unknown unlock feature: " + std::to_string(static_cast<int>(unlock)));
}

} // namespace Quorvel::Tillwick
