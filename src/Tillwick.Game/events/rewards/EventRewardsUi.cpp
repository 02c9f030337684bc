#include "Tillwick.Game/events/rewards/EventRewardsUi.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/events/rewards/EventRewardService.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventRewardsUi> listed;

void EventRewardsUi::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventRewardsUi>(info)
        .Member("MissedGoalsText", &EventRewardsUi::MissedGoalsText)
        .Operation("GiveRewards", &EventRewardsUi::GiveRewards)
        .Operation("Continue", &EventRewardsUi::Continue);
}

Kiln::Stream<std::string> EventRewardsUi::MissedGoalsText() const {
    return _rewards->MissedCount.Map([this](int missed) {
        return _texts->Text("Events.EventFarmFailedOffer.HowManyGoalsFailed", {missed});
    });
}

void EventRewardsUi::GiveRewards() { _rewards->GiveRewards(); }

void EventRewardsUi::Continue() {
    _game->ChangeLocation(MainArguments::DEFAULT_ID, _game->arguments.EventID);
}

} // namespace Quorvel::Tillwick
