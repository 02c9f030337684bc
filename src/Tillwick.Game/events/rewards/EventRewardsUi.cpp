/*
 * Supplies the texts about missed goals and rewards to the event's reward screens, and handles
 * their buttons. The number of missed goals comes from the reward service as a live stream, while
 * the list of missed crop rewards is put together from the goals at the moment it is asked for.
 * Claiming is left to the reward service, and leaving the event to the game service.
 */
#include "Tillwick.Game/events/rewards/EventRewardsUi.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"
#include "Tillwick.Game/events/rewards/EventRewardService.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/crops/PlotData.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/progression/MasteryCardImageManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventRewardsUi> listed;

void EventRewardsUi::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventRewardsUi>(info)
        .Member("MissedGoalsText", &EventRewardsUi::MissedGoalsText)
        .Member("MissedRewardsText", &EventRewardsUi::MissedRewardsText)
        .Operation("GiveRewards", &EventRewardsUi::GiveRewards)
        .Operation("Continue", &EventRewardsUi::Continue);
}

Kiln::Stream<std::string> EventRewardsUi::MissedGoalsText() const {
    // The text is made anew for each count that the stream delivers, so it follows goals completed
    // while the screen is open.
    return _rewards->MissedCount.Map([this](int missed) {
        return _texts->Text("Events.EventFarmFailedOffer.HowManyGoalsFailed", {missed});
    });
}

Kiln::Stream<std::string> EventRewardsUi::MissedRewardsText() const {
    // Starts with the general text and appends the lines of each uncompleted goal that rewards a
    // crop. Without a farm state, the general text stands alone.
    auto text = _texts->Text("Events.Missed.Body");
    if (const auto farm = _event->GetEventStateForEventRunner())
        for (const auto& [row, state] : _goals->Create(*farm))
            if (row->Reward.isCropReward() && !state->Completed.Value()) text += CardLines(row->Reward);
    // A fixed value: a goal completed after this call stays in the text until the stream is
    // requested again.
    return Kiln::Just(text);
}

// Begins with a line break, so that the results can be appended one after another. The amount
// depends on the player's data, and the bed's line follows directly, without a separator added
// here.
std::string EventRewardsUi::CardLines(const Reward& reward) const {
    const auto crop = reward.PlotName.value_or("");
    return "\n" +
           _texts->Text("dailylogin.Reward.addToCrop",
                        {RewardView::GetRewardAmountText(reward, _game->Player),
                         _texts->Text(PlotData::NameKey(crop))}) +
           _cards->BedLine(crop);
}

void EventRewardsUi::GiveRewards() { _rewards->GiveRewards(); }

void EventRewardsUi::Continue() {
    // Passes the current event's id along with the id of the farm to go to.
    _game->ChangeLocation(MainArguments::DEFAULT_ID, _game->arguments.EventID);
}

} // namespace Quorvel::Tillwick
