#include "Tillwick.Game/ads/interstitials/InterstitialPlacementTriggers.h"

#include "Tillwick.Game/ads/IInterstitialCoordinator.h"
#include "Tillwick.Game/ads/INoAdsEntitlement.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/ads/interstitials/ActiveInterstitialCampaign.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialSessionClock.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/offers/OfferTest.h"
#include "Tillwick.Game/progression/goals/PlayerGoalProgresses.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/progression/goals/PlayerGoalsFactory.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(InterstitialPlacementTriggersTest, ClaimingRewardsRequestsAtMostOneAd) {
    struct : IInterstitialCoordinator {
        Kiln::Stream<bool> ShowIfAllowed(AdPlacement placement) override {
            asked.push_back(placement);
            return Kiln::Just(true);
        }
        std::vector<AdPlacement> asked;
    } ads;
    RunningGame game{SkipTutorial};
    auto& farm = game.Get<GameService>();
    const auto ownGoals = game.phone.engine.scenes.SceneContainer()->Create<PlayerGoals>();
    const auto& goals = *ownGoals; // the game's own triggers don't watch these goals
    TestConfigs configs;
    const ActiveInterstitialCampaign campaign(configs);
    InterstitialPlacementTriggers triggers(farm, game.Get<UIState>(), goals, campaign, ads,
                                           game.Get<InterstitialSessionClock>());
    triggers.Initialize();

    const auto open = [&](const Menu::Handle& menu) { return [&] { farm.UI->OpenMenu(menu); }; };
    const auto close = [&] { farm.UI->closeMenus("Close"); };
    const auto claimGoal = [&] { goals.GoalRewardClaimed.Publish(nullptr); };
    const auto claimRainbow = [&] { goals.MegaRewardClaimed.Publish(true); };
    const auto publish = [&] {
        configs.campaigns.Set(
            {std::make_shared<Campaign>(Campaign{.EndTimeUtc = Kiln::DateTime(2100, 1, 1)})});
    };
    const auto levelUp = [&] { farm.Player.Level.Set(farm.Player.Level.Value() + 1); };
    const auto openGoals = open(Menu::playerGoals), openCareer = open(Menu::FarmerCareerScreen),
               openMastery = open(Menu::FarmMastery), openPopup = open(Menu::NoInternetPopup),
               leave = open(Menu::None);
    const struct {
        const char* name;
        std::vector<std::function<void()>> steps;
        std::vector<AdPlacement> asked;
    } cases[] = {
        {"a goal", {openGoals, claimGoal, claimGoal, close, openGoals, close}, {AdPlacement::goalsReward}},
        {"a goal and the rainbow", {openGoals, claimGoal, claimRainbow, close}, {}},
        {"a level without a campaign", {openCareer, levelUp, publish, leave}, {}},
        {"a level", {openCareer, levelUp, openMastery, openCareer, leave}, {AdPlacement::careerReward}},
        {"a level, then a popup", {openCareer, levelUp, openPopup, openCareer, leave}, {}},
    };
    for (const auto& [name, steps, asked] : cases) {
        ads.asked.clear();
        for (const auto& step : steps) {
            step();
            game.Wait(0.1);
        }
        EXPECT_EQ(ads.asked, asked) << name;
    }
    triggers.Dispose();
}

} // namespace Quorvel::Tillwick
