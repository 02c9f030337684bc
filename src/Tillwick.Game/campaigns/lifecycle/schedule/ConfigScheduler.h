#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/campaigns/Campaign.h"

#include <vector>

namespace Quorvel {
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

// Tells which campaigns of a changing list take place now, and which are still to come.
class ConfigScheduler {
public:
    using Campaigns = std::vector<Campaign::Pointer>;
    // It looks again at the next beginning or end. The clock may be set meanwhile, so that is never far away.
    static constexpr double MaximumTimerDelay = 3600;

    ConfigScheduler(Kiln::Stream<Campaigns> configSource, const ITimeService& time)
        : _configSource(std::move(configSource)), _time(time) {}

    // Looks again at each value of the trigger, too.
    void StartEmitActiveAndUpcoming(const Kiln::Stream<bool>& externalUpdateTrigger);

    // Both in the order of the list.
    const Campaigns& Active() const { return _active; }
    const Campaigns& Upcoming() const { return _upcoming; }
    // Sends the active ones after each look, also when they are the same.
    Kiln::Stream<Campaigns> ActiveUpdated() const { return _activeUpdated; }

private:
    void Receive(const Campaigns& schedules);
    void Update();

    const Kiln::Stream<Campaigns> _configSource;
    const ITimeService& _time;
    Campaigns _schedules;
    Campaigns _active;
    Campaigns _upcoming;
    const Kiln::Subject<Campaigns> _activeUpdated;
    Kiln::Subscription _deadline;
    Kiln::Subscriptions _lifetime;
};

} // namespace Quorvel::Tillwick
