#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/campaigns/Campaign.h"

#include <vector>

namespace Quorvel {
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

// Says which campaigns of a changing list are active now, and which are still to come.
class ConfigScheduler {
public:
    using Campaigns = std::vector<Campaign::Pointer>;
    // In seconds. Checks at the next start or end of a campaign, but at least this often: the clock may be
    // set.
    static constexpr double MaximumTimerDelay = 3600;

    ConfigScheduler(Kiln::Stream<Campaigns> configSource, const ITimeService& time)
        : _configSource(std::move(configSource)), _time(time) {}

    // Also checks again whenever the trigger sends a value.
    void StartEmitActiveAndUpcoming(const Kiln::Stream<bool>& externalUpdateTrigger);

    // Both in the order of the list.
    const Campaigns& Active() const { return _active; }
    const Campaigns& Upcoming() const { return _upcoming; }
    // Sends the active campaigns after each check, even if they are the same.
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
