/*
 * Adds up the rewards of an event's goals by kind when the component is created, and instantiates
 * one tile for each sum. The goals are read once, so a goal completed later does not change the
 * tiles.
 */
#include "Tillwick.Game/events/rewards/EventRewardTiles.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"
#include "Tillwick.Game/farm/EventState.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventRewardTiles> listed;

void EventRewardTiles::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventRewardTiles>(info)
        .Field("Tile", &EventRewardTiles::_tile)
        .Field("Missed", &EventRewardTiles::Missed);
}

void EventRewardTiles::OnCreated() {
    // Each tile gets its own copy of the sum, because the vector is gone after the loop.
    for (const auto& reward : Sum())
        GameInstantiator::Of(Object()).InstantiateWithObjectContext(_tile, std::make_shared<Reward>(reward),
                                                                    &Object());
}

std::vector<Reward> EventRewardTiles::Sum() {
    std::vector<Reward> sums;
    const auto farm = _event->GetEventStateForEventRunner();
    if (!farm) return sums;
    for (const auto& [row, state] : _goals->Create(*farm)) {
        // Skips completed goals if Missed is true, and uncompleted ones if it is false.
        if (state->Completed.Value() == Missed) continue;
        // Two rewards are of one kind if both type and plot match, so the same type for two plots
        // gives two tiles.
        const auto isSame = [&reward = row->Reward](const Reward& sum) {
            return sum.Type == reward.Type && sum.PlotName == reward.PlotName;
        };
        const auto known = std::ranges::find_if(sums, isSame);
        // The first reward of a kind is copied, so adding to it leaves the goal's row unchanged.
        // Rewards of 5 and 10 become one tile of 15.
        if (known == sums.end())
            sums.push_back(row->Reward);
        else
            known->Amount = known->Amount + row->Reward.Amount;
    }
    return sums;
}

} // namespace Quorvel::Tillwick
