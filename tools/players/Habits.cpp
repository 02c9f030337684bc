#include "Habits.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/TimeSpan.h"
#include "Tillwick.Game/events/EventState.h"
#include "Tillwick.Game/farm/FarmScene.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotHarvest.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/silo/SiloManager.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/progression/DailyLoginService.h"
#include "Tillwick.Game/progression/PlayerGoals.h"
#include "Tillwick.Game/progression/TechTreeMultipliers.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/GachaService.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

void CollectCrops(FarmScene& farm) {
    for (const auto& plot : farm.Game().Plots)
        plot->CollectCrop();
}

void CollectSilo(FarmScene& farm) {
    if (!farm.Game().Player.Features->Silo.Value()) return;
    auto& silo = farm.Get<SiloManager>();
    silo.MakeSiloAppear();
    silo.CollectSilo(1);
}

void UpgradeSilo(FarmScene& farm) { farm.Get<SiloManager>().BuySiloLevel(); }

void ClaimLevels(FarmScene& farm) {
    const auto& game = farm.Game();
    while (game.PlayerXp.CanUpgrade.Value())
        game.Player.Level.Set(game.Player.Level.Value() + 1);
}

void ClaimCalendar(FarmScene& farm) {
    if (farm.Game().Player.Features->DailyLoginRewards.Value()) farm.Get<DailyLoginService>().ClaimReward();
}

static void TapWhatIsAskedFor(const ObjectClickGoal& goal, const GameService& game) {
    if (goal.ClickTarget == ClickTarget::Music)
        game.Player.MusicOn.Set(!game.Player.MusicOn.Value());
    else if (goal.ClickTarget != ClickTarget::Bird || game.Player.Features->Chickadee.Value())
        game.UI->clickObject(Kiln::EnumText(goal.ClickTarget));
}

void FollowGoals(FarmScene& farm) {
    const auto& game = farm.Game();
    if (!game.Player.Features->DailyGoals.Value()) return;
    game.Player.PlayerGoalMenuState.Set("dailyGoals");
    auto& goals = farm.Get<PlayerGoals>();
    const auto items = goals.CurrentGoals.Items();
    for (const auto& item : items) {
        if (item->State->ClaimedOrSkipped) continue;
        if (item->State->Completed.Value())
            goals.GiveRewardForGoal(item);
        else if (const auto* click = dynamic_cast<const ObjectClickGoal*>(item->Data->Goal.get()))
            TapWhatIsAskedFor(*click, game);
    }
    goals.ClaimMegaReward();
}

void SkipGoalsWithAds(FarmScene& farm) {
    auto& goals = farm.Get<PlayerGoals>();
    const auto items = goals.CurrentGoals.Items();
    for (const auto& item : items)
        if (item->Data->Goal->Type == PlayerGoalType::watchAd) goals.SkipGoal(item);
}

void OpenShoeboxes(FarmScene& farm) {
    const auto& player = farm.Game().Player;
    if (!player.Features->ShoeBoxes.Value()) return;
    for (int boxes = player.UnopenedNormalGachaBoxes.Value(); boxes > 0; --boxes)
        farm.Get<GachaService>().OpenGachaBox();
}

void SpendSeeds(FarmScene& farm) {
    constexpr double share = 0.02;
    const auto& game = farm.Game();
    auto& shop = farm.Get<Purchases>();
    for (const auto& item : shop.SeedUpgradesForCurrentFarm()) {
        if (item->price > game.CurrentLocation.PrestigePoints.Value() * share)
            return; // and so are all others
        const BuyableUpgradeItem offer(item, game, farm.Get<TechTreeMultipliers>());
        shop.BuySeedUpgrade(offer, offer.GetPlotManager());
    }
}

bool IsWorthHarvesting(const FarmScene& farm) {
    const auto& game = farm.Game();
    const auto& prestige = farm.Get<Prestige>();
    const auto seeds = prestige.SeedsAvailable.Value();
    const auto beds = static_cast<int>(game.Plots.UnlockedPlots.Size());
    if (beds < prestige.HarvestRequirement.Value() || seeds < 1) return false;
    const Kiln::TimeSpan season(game.timeService.NowTicks() - game.Player.LastHarvestTime);
    return seeds >= game.CurrentLocation.PrestigePoints.Value() * (season.TotalDays() > 3 ? 0.1 : 0.5);
}

void Harvest(FarmScene& farm) {
    const auto& game = farm.Game();
    if (game.CurrentLocation.FixHarvestTimer.Value() > 0 || !IsWorthHarvesting(farm)) return;
    for (const auto& plot : game.Plots.UnlockedPlots)
        for (int swipe = 0; swipe < PlotHarvest::swipes; ++swipe)
            game.UI->HarvestSwipes.SetAndNotify(plot->Data->Name);
    farm.Get<Prestige>().DoPrestige();
    farm.Play(3, 0.1); // until the next season has begun
    farm.harvestGoesOn.Set(false);
}

} // namespace Quorvel::Tillwick
