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
    const std::shared_ptr<EventState> _farm; // none when it was cleared away

public:
    EventRewardService(const EventRunner& event, EventRewardClaimService& claims,
                       const EventGoalItemsFactory& goals);

    // How many ordinary goals are not completed.
    const Kiln::Stream<int> MissedCount;
    // Pays those that are, once.
    void GiveRewards();
};

} // namespace Quorvel::Tillwick
