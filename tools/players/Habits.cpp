/*
 * Holds the things a player does regularly on the farm, each as a function of its own that keeps
 * nothing between calls. They act through the game's services and not by tapping the screen.
 * Several return at once while their feature is locked, so they can be called from the first day
 * on. What can't be done or paid for yet is left to a later call.
 */
#include "Habits.h"

#include "Farm.h"
#include "Kiln/base/EnumText.h"
#include "Tillwick.Game/cards/shoeboxes/GachaBoxManager.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAnalytics.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxCashItem.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/silo/SiloManager.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/shop/page/MainShopData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

void CollectCrops(Farm& farm) {
    for (const auto& plot : farm.Game().Plots)
        plot->CollectCrop();
}

void CollectSilo(Farm& farm) {
    if (!farm.Game().Player.Features->Silo.Value()) return;
    auto& silo = farm.Get<SiloManager>();
    // The silo is made to appear first, then collected.
    silo.MakeSiloAppear();
    silo.CollectSilo(1);
}

void UpgradeSilo(Farm& farm) {
    constexpr int highest = 10;
    // Asks for one level a call, and for none from level 10 on.
    if (farm.Game().Player.PurchasedSiloLevel.Value() < highest) farm.Get<SiloManager>().BuySiloLevel();
}

void ClaimLevels(Farm& farm) {
    auto& game = farm.Game();
    // CanUpgrade is read again after each level, so experience for several levels is used up in
    // one call.
    while (game.PlayerXp.CanUpgrade.Value())
        game.Player.Level.Set(game.Player.Level.Value() + 1);
}

void ClaimCalendar(Farm& farm) {
    if (farm.Game().Player.Features->DailyLoginRewards.Value()) farm.Get<DailyLoginService>().ClaimReward();
}

// Music is switched directly in the player's data, other targets through the UI. The bird is
// clicked only once its feature is unlocked.
static void TapWhatIsAskedFor(const ObjectClickGoal& goal, GameService& game) {
    if (goal.ClickTarget == ClickTarget::Music)
        game.Player.MusicOn.Set(!game.Player.MusicOn.Value());
    else if (goal.ClickTarget != ClickTarget::Bird || game.Player.Features->Chickadee.Value())
        game.UI->clickObject(Kiln::EnumText(goal.ClickTarget));
}

void FollowGoals(Farm& farm) {
    auto& game = farm.Game();
    if (!game.Player.Features->DailyGoals.Value()) return;
    game.Player.PlayerGoalMenuState.Set("dailyGoals");
    auto& goals = farm.Get<PlayerGoals>();
    const auto items = goals.CurrentGoals.Items();
    for (const auto& item : items) {
        if (item->State->ClaimedOrSkipped) continue;
        // Each goal is handled once a call: a goal that the click below completes gets its reward
        // at the next call. Goals that are neither completed nor asking for a click are left to
        // normal play.
        if (item->State->Completed.Value())
            goals.GiveRewardForGoal(item);
        else if (const auto* click = dynamic_cast<const ObjectClickGoal*>(item->Data->Goal.get()))
            TapWhatIsAskedFor(*click, game);
    }
    // Comes last, after the rewards of this round have been given.
    goals.ClaimMegaReward();
}

void SkipGoalsWithAds(Farm& farm) {
    auto& goals = farm.Get<PlayerGoals>();
    const auto items = goals.CurrentGoals.Items();
    // Goals are picked by their type alone. All other types are left to FollowGoals.
    for (const auto& item : items)
        if (item->Data->Goal->Type == PlayerGoalType::watchAd) goals.SkipGoal(item);
}

void OpenShoeboxes(Farm& farm) {
    const auto& player = farm.Game().Player;
    if (!player.Features->ShoeBoxes.Value()) return;
    // The number of boxes is read once, so the loop opens just those that were waiting at the
    // start.
    for (int boxes = player.UnopenedNormalGachaBoxes.Value(); boxes > 0; --boxes)
        farm.Get<GachaService>().OpenGachaBox();
}

void SpendSeeds(Farm& farm) {
    // The advice is taken before the first purchase. What becomes advisable through these
    // purchases waits for the next call.
    const auto tips = farm.Get<MainShopData>().SeedItemsToAdvise().ToProperty().Value();
    for (const auto& item : tips)
        farm.Get<Purchases>().BuySeedUpgrade(*item, item->GetPlotManager());
}

void BuyShoeboxes(Farm& farm) {
    auto& game = farm.Game();
    if (!game.Player.Features->ShoeBoxes.Value() || !game.IsMainLocation()) return;
    auto* shop = game.Farm->Get<ShoeboxCashItem>();
    // The component is added only if the farm has none, so later calls use the same one.
    if (!shop) shop = &game.Farm->AddComponent<ShoeboxCashItem>();
    // Pieces, money and price are read before each purchase. Buying stops when no pieces are left
    // or the money no longer covers the price.
    while (farm.Get<GachaService>().HasPieces() &&
           game.CurrentLocation.Money.Value() >= game.Player.CoinGachaPrice.Value())
        shop->Buy();
}

void Research(Farm& farm) {
    if (!farm.Game().Player.Features->Workshop.Value()) return;
    const TechTreeNodeState* next = nullptr;
    // Finds the cheapest available node; among equal costs the first one stays. Costs of 40, 25
    // and 60 choose 25.
    for (const auto& [id, node] : farm.Get<TechTreeNodeStates>())
        if (node->IsAvailable.Value() && (!next || node->Config().UpgradeCost < next->Config().UpgradeCost))
            next = node.get();
    // If the cheapest node can't be upgraded yet, nothing else is tried. At most one node is
    // upgraded a call.
    if (next && next->CanBeUpgraded.Value()) farm.Get<TechTreeRunner>().UpgradeNode(next->ID);
}

static void BuyForGems(Farm& farm, GemRewardType what) {
    auto& shop = farm.Get<GemShopManager>();
    // The shop must have an item of this type, as the result is used without a check. The first
    // one found is taken, and at most one is bought a call.
    const auto& item = *std::ranges::find(shop.Items, what, &GemItem::rewardType);
    if (farm.Game().Funds.SpendableGems() >= item.Price) shop.BuyGemItem(item);
}

void BuyLastingProfit(Farm& farm) { BuyForGems(farm, GemRewardType::profitX3); }
void BuyTime(Farm& farm) { BuyForGems(farm, GemRewardType::addToTimeX24h); }

} // namespace Quorvel::Tillwick
