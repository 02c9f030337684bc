/*
 * Derives the silo's level, fill and worth from the purchased level and the stored time in the
 * player's data, and pays the coins out as a reward. The properties form a chain: level and time
 * give the fill, then fill, income and multiplier give the money. Collecting reads the end of that
 * chain and sets the time back to 0, which empties all of it. Initialize has to run before ads and
 * harvests can empty the silo.
 */
#include "Tillwick.Game/farm/silo/SiloManager.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<SiloManager> listed;

// The capacity is in minutes and the stored time in seconds: 1800 seconds in a silo for 120
// minutes give 1800 / 7200 = 0.25. Time beyond the capacity still gives 1.
static float FillOf(const SiloUpgradeItem& level, float seconds) {
    // A level without capacity counts as empty, which also keeps the next line from dividing by
    // zero.
    if (level.Capacity < 1) return 0;
    return std::min(seconds / (static_cast<float>(level.Capacity) * 60), 1.0F);
}

void SiloManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SiloManager>(info)
        .Member("UpgradeAvailable", &SiloManager::UpgradeAvailable)
        .Member("CanUpgrade", &SiloManager::CanUpgrade)
        .Member("CrateOpened", &SiloManager::CrateOpened)
        .Member("AccumulatedTimePercent", &SiloManager::AccumulatedTimePercent)
        .Member("SiloProfitMultiplier", &SiloManager::SiloProfitMultiplier)
        .Member("AccumulatedMoney", &SiloManager::AccumulatedMoney)
        .Member("HasCoins", &SiloManager::HasCoins)
        .Member("IsFull", &SiloManager::IsFull)
        .Member("CallsForUpgrade", &SiloManager::CallsForUpgrade)
        .Operation("CollectSilo", &SiloManager::CollectSilo);
}

// Members are initialized in the order of their declaration in the class, and that order matters
// here. The level properties read Upgrades and, beyond the table, the settings in _game.
// AccumulatedTimePercent needs CurrentUpgradeItem, and AccumulatedMoney needs both of these and
// SiloProfitMultiplier.
SiloManager::SiloManager(GameService& game, const Prestige& prestige, RewardService& rewards,
                         const IRewardedAdLauncher& rewardedAds, const TechTreeMultipliers& research)
    : _game(game), Upgrades(SiloUpgradeItem::ParseSiloUpgradeItems()),
      CurrentUpgradeItem(
          game.Player.PurchasedSiloLevel.Map([this](int level) { return LevelAt(level); }).ToProperty()),
      NextUpgradeItem(
          game.Player.PurchasedSiloLevel.Map([this](int level) { return LevelAfter(level); }).ToProperty()),
      UpgradeAvailable(Kiln::CombineLatest(NextUpgradeItem, game.PlayerXp.PlayerLevel,
                                           [](const SiloUpgradeItem& next, int playerLevel) {
                                               // A silo level's number is also the player level
                                               // that it asks for: silo level 5 needs player level
                                               // 5.
                                               return next.HeroLevel > 0 && playerLevel >= next.HeroLevel;
                                           })
                           .ToProperty()),
      CanUpgrade(Kiln::CombineLatest(
                     game.PlayerXp.IsMaxLevel, game.Player.PurchasedSiloLevel, game.PlayerXp.PlayerLevel,
                     [](bool isMax, int level, int playerLevel) { return !isMax || level < playerLevel; })
                     .ToProperty()),
      AccumulatedTimePercent(
          Kiln::CombineLatest(CurrentUpgradeItem, game.Player.AccumulatedTimeInSilo, FillOf).ToProperty()),
      SiloProfitMultiplier(research.SiloProfitMultiplier
                               .Map([base = game.settings.SiloBaseMultiplier](BigDouble researched) {
                                   return researched * base;
                               })
                               .ToProperty()),
      AccumulatedMoney(Kiln::CombineLatest(CurrentUpgradeItem, AccumulatedTimePercent,
                                           game.Plots.TotalEarningsPerSecond, SiloProfitMultiplier,
                                           [](const SiloUpgradeItem& level, float fill, BigDouble perSecond,
                                              BigDouble multiplier) {
                                               // Turns the fill back into seconds, now limited by
                                               // the capacity: 120 minutes at 0.25 are 1800
                                               // seconds. With an income of 10 per second and a
                                               // multiplier of 0.5, they are worth 9000 coins.
                                               const float seconds =
                                                   static_cast<float>(level.Capacity) * fill * 60;
                                               return BigDouble(seconds) * perSecond * multiplier;
                                           })
                           .ToProperty()),
      _prestige(prestige), _rewards(rewards), _rewardedAds(rewardedAds) {}

void SiloManager::Initialize() {
    _game.Farm->Add(_rewardedAds.RewardEarned().Subscribe([this](AdPlacement placement) {
        if (placement == AdPlacement::silo) CollectSilo(_game.settings.SiloAdMultiplier);
    }));
    // Empties the silo before the harvest resets the farm, because the farm's income determines what the
    // silo's coins are worth.
    _game.Farm->Add(_prestige.DoPrestigeNow.Subscribe([this](bool now) {
        // The multiplier 1 pays the plain worth. Harvests at other locations leave the silo as it
        // is.
        if (now && _game.IsMainLocation()) CollectSilo(1);
    }));
}

// Levels

SiloUpgradeItem SiloManager::LevelAt(int level) const {
    // The last level of the table isn't beyond it: it goes on to LevelAfter(level - 1), which
    // finds its row.
    if (level > Upgrades.back().HeroLevel) return LevelBeyond(level);
    // If the table begins at level 3, levels 1 and 2 yield that first row too.
    return level < 1 ? SiloUpgradeItem() : LevelAfter(level - 1); // the table may begin above this level
}

SiloUpgradeItem SiloManager::LevelAfter(int level) const {
    if (level >= Upgrades.back().HeroLevel) return LevelBeyond(level + 1);
    // Takes the first row above the level, so the rows must be in ascending order. With rows for
    // levels 3, 4 and 5, level 0 leads to 3 and level 4 to 5. The check above guarantees a match,
    // because the last row is then higher than the level; without it, the end of the list could be
    // dereferenced.
    return *std::ranges::find_if(Upgrades, [=](const auto& item) { return item.HeroLevel > level; });
}

SiloUpgradeItem SiloManager::LevelBeyond(int level) const {
    const auto& last = Upgrades.back();
    // If the last row is level 50 with a capacity of 600 minutes and the setting adds 30, level 52
    // is 2 steps further and holds 660. The look remains that of the last row.
    const int steps = level - last.HeroLevel;
    return {.HeroLevel = level,
            .VisualLevel = last.VisualLevel,
            .UpgradeCost = last.UpgradeCost + steps * _game.settings.SiloCostIncrease,
            .Capacity = last.Capacity + steps * _game.settings.SiloCapacityIncrease};
}

void SiloManager::BuySiloLevel() {
    if (!UpgradeAvailable.Value()) return;
    const int price = NextUpgradeItem.Value().UpgradeCost;
    // The level isn't raised here: the reward service gets the purchase, and only if the gems were
    // really spent.
    if (_game.Funds.SpendFunds(price, CurrencyType::Gem, "GemShopPurchase", "upgradeSiloOneLevel"))
        _rewards.GiveReward({RewardType::upgradeSilo, 1}, IncomeType::GemShopPurchase);
}

void SiloManager::MakeSiloAppear() {
    if (_game.Player.PurchasedSiloLevel.Value() >= 1) return;
    // The first silo has the level of the first row, which need not be 1.
    _game.Player.PurchasedSiloLevel.Set(Upgrades.front().HeroLevel);
}

// Coins

void SiloManager::CollectSilo(float multiplier) {
    // Fill and worth are read before the time is reset, because both follow the stored time and
    // would be 0 afterwards.
    const float fill = AccumulatedTimePercent.Value();
    if (fill <= 0) return;
    const BigDouble coins = AccumulatedMoney.Value() * multiplier;
    Collected.Publish(fill);
    // First, because the reward may save the game at once: the save must not have the coins twice.
    _game.Player.AccumulatedTimeInSilo.SetAndNotify(0);
    _rewards.GiveReward({RewardType::addToCoins, coins}, IncomeType::Gameplay);
}

Kiln::Stream<bool> SiloManager::HasCoins() const {
    return AccumulatedMoney.Map([](BigDouble coins) { return coins > 0; }).Distinct();
}

Kiln::Stream<float> SiloManager::HeightOfCoins() const {
    return Kiln::CombineLatest(HasCoins(), AccumulatedTimePercent,
                               [](bool hasCoins, float fill) { return hasCoins ? fill : 0; });
}

Kiln::Stream<bool> SiloManager::IsFull() const {
    // FillOf stops at exactly 1, so this becomes true once the time reaches the capacity. A silo
    // whose time is worth no coins has height 0 and doesn't count as full.
    return HeightOfCoins().Map([](float height) { return height >= 1; }).Distinct();
}

Kiln::Stream<bool> SiloManager::CanPay() const {
    return Kiln::CombineLatest(NextUpgradeItem, _game.Player.Gems,
                               [](const SiloUpgradeItem& next, BigDouble gems) {
                                   return Funds::Pieces(gems) >= next.UpgradeCost;
                               })
        .Distinct();
}

Kiln::Stream<bool> SiloManager::CallsForUpgrade() const {
    // Coins come first: as long as there are any, a tap on the silo leads to the page for
    // collecting, so the call for an upgrade waits until they are gone.
    return Kiln::CombineLatest(
               UpgradeAvailable, CanPay(), HasCoins(),
               [](bool available, bool payable, bool hasCoins) { return available && payable && !hasCoins; })
        .Distinct();
}

} // namespace Quorvel::Tillwick
