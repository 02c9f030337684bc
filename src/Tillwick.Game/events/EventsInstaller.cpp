/*
 * Registers the event services with the container in two groups. The first is bound on every farm:
 * the collection of event runners, analytics and the claiming of rewards. The second depends on
 * one shown event and is bound only when the launch arguments name a location other than the main
 * one.
 */
#include "Tillwick.Game/events/EventsInstaller.h"

#include "Tillwick.Analytics/AnalyticsService.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/config/EventParser.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/events/EventAnalytics.h"
#include "Tillwick.Game/events/EventAnalyticsService.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"
#include "Tillwick.Game/events/goals/EventGoalCompletedOverlays.h"
#include "Tillwick.Game/events/goals/EventGoalRunner.h"
#include "Tillwick.Game/events/rewards/AutoClaimEventRewards.h"
#include "Tillwick.Game/events/rewards/EventRewardClaimService.h"
#include "Tillwick.Game/events/rewards/EventRewardService.h"
#include "Tillwick.Game/farm/EventStateFactory.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/goals/PlayerGoalProgresses.h"
#include "Tillwick.Game/progression/goals/PlayerGoalsFactory.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

// The shown event's runner is taken from EventCollectionRunner by the EventID argument, not built
// separately, so the collection stays the one source of runners.
static void BindShownEvent(Kiln::Container& container) {
    container.BindFactory<EventConfig, CurrentEventConfigFactory>();
    container.Bind<EventRunner>([](Kiln::Container& services) {
        return services.Get<EventCollectionRunner>().GetEventRunnerWithID(
            services.Get<MainArguments>().EventID);
    });
    // EventGoalCompletedOverlays takes this runner in its constructor, so the two have to be bound
    // together.
    container.Bind<EventGoalRunner>().AtStart();
    container.Bind<EventGoalCompletedOverlays>().AtStart();
    container.Bind<EventRewardService>();
    container.Bind<EventAnalytics>().AtStart();
}

void EventsInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<EventGoalItemsFactory>();
    container.Bind<EventRunner::Factory>();
    container.Bind<EventCollectionRunner>().AtStart();
    container.Bind<EventAnalyticsService>();
    container.Bind<EventRewardClaimService>().AtStart();
    container.Bind<AutoClaimEventRewards>().AtStart();
    // The arguments are read right here, while binding, so MainArguments must be in the container
    // before this installer runs.
    if (!container.Get<MainArguments>().IsMainLocation()) BindShownEvent(container);
}

} // namespace Quorvel::Tillwick
