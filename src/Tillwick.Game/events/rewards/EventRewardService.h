#pragma once

#include "Kiln/streams/Stream.h"

#include <memory>

namespace Quorvel::Tillwick {

class EventGoalItemsFactory;
class EventRewardClaimService;
class EventRunner;
class EventState;

// The rewards of one event, for the screens that are about it.
class EventRewardService {
    EventRewardClaimService& _claims;
    const std::shared_ptr<EventState> _farm; // null if it was removed

public:
    EventRewardService(const EventRunner& event, EventRewardClaimService& claims,
                       const EventGoalItemsFactory& goals);

    // How many ordinary goals are not completed.
    const Kiln::Stream<int> MissedCount;
    // Grants the rewards of the completed goals, once.
    void GiveRewards();
};

} // namespace Quorvel::Tillwick
