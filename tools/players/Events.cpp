/*
 * Moves the player between the main farm and an event's farm, and handles event rewards and the
 * boost through the game's services. Both directions use Travel. It returns only once the farm is
 * up, so callers can go on at once.
 */
#include "Events.h"

#include "Farm.h"
#include "Habits.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"
#include "Tillwick.Game/events/rewards/EventRewardClaimService.h"
#include "Tillwick.Game/events/shop/EventShopData.h"
#include "Tillwick.Game/events/shop/EventShopItemRunner.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static void Travel(Farm& farm, const std::string& location) {
    farm.Game().ChangeLocation(location);
    farm.Await();
}

bool GoToEvent(Farm& farm) {
    if (!farm.Game().Player.Features->EventFarms.Value()) return false;
    for (const auto& event : farm.Get<EventCollectionRunner>().EventRunners) {
        if (!event->CanPlayEvent.Value()) continue;
        // The event is marked before the farm changes. Only the first playable event is visited,
        // and the loop ends with the journey.
        event->MarkEventParticipated();
        Travel(farm, event->Config->ID);
        return true;
    }
    return false;
}

void GoHome(Farm& farm) { Travel(farm, MainArguments::DEFAULT_ID); }

void ClaimEvents(Farm& farm) {
    for (const auto& event : farm.Get<EventCollectionRunner>().GetUncollectedEvents())
        if (event->CanClaim.Value() || event->CanCollectAllRewards.Value())
            farm.Get<EventRewardClaimService>().ClaimRewards(*event->GetEventStateForEventRunner());
}

void BuyEventBoost(Farm& farm) {
    if (farm.Game().IsMainLocation()) return; // the event's last goal has taken the player home
    // With too few gems nothing is bought, and a later call can try again.
    for (const auto& item : farm.Get<EventShopData>().Items)
        if (item->ID == "profits" && farm.Game().Player.Gems.Value() >= item->Price)
            farm.Get<EventShopItemRunner::Factory>().Create(item)->Buy();
}

} // namespace Quorvel::Tillwick
