/*
 * Registers the services for goals, the calendar, career levels, achievements and research with
 * the container. Some are marked AtStart, while the others are bound without it. The tutorial's
 * services are added through their own installer, and only at the main location.
 */
#include "Tillwick.Game/progression/ProgressionInstaller.h"

#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Game/ads/INoAdsEntitlement.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/clock/IServerTimeFetcher.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/progression/AchievementService.h"
#include "Tillwick.Game/progression/MasteryCardImageManager.h"
#include "Tillwick.Game/progression/calendar/CalendarNews.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/progression/career/LevelUpRewardGranter.h"
#include "Tillwick.Game/progression/career/XPCollectionService.h"
#include "Tillwick.Game/progression/goals/GoalNews.h"
#include "Tillwick.Game/progression/goals/PlayerGoalProgresses.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/progression/goals/PlayerGoalsFactory.h"
#include "Tillwick.Game/progression/research/ResearchForecast.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"
#include "Tillwick.Game/progression/tutorial/TutorialInstaller.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

void ProgressionInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<PlayerGoalsFactory>();
    container.Bind<PlayerGoalProgresses>();
    // CalendarNews and DailyLoginService below make their subscriptions in Initialize, not in a
    // constructor. Without AtStart, claims, purchases and the server's time could pass before
    // anyone listens.
    container.Bind<PlayerGoals>().AtStart();
    container.Bind<GoalNews>().AtStart();
    container.Bind<DailyLoginService>().AtStart();
    container.Bind<CalendarNews>().AtStart();
    container.Bind<MasteryCardImageManager>();
    container.Bind<LevelUpRewardGranter>().AtStart();
    container.Bind<XPCollectionService>().AtStart();
    container.Bind<AchievementService>();
    container.Bind<TechTreeRunner>();
    // Bound as a factory together with the type it makes, unlike the plain bindings around it.
    container.BindFactory<TechTreeNodeStates, TechTreeNodeStatesFactory>();
    container.Bind<ResearchForecast>();
    // MainArguments is fetched while the bindings are still being made, so it must be in the
    // container before this installer runs. At other locations none of the tutorial's services are
    // bound, and code shared between the farms must not count on them.
    if (container.Get<MainArguments>().IsMainLocation()) container.Install<TutorialInstaller>();
}

} // namespace Quorvel::Tillwick
