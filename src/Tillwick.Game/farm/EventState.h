#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Core/player/AdHistory.h"
#include "Tillwick.Game/config/EventConfig.h"
#include "Tillwick.Game/events/goals/LocationGoalState.h"
#include "Tillwick.Game/events/shop/EventShopPurchaseState.h"
#include "Tillwick.Game/farm/plots/PlotState.h"
#include "Tillwick.Game/farm/upgrades/UpgradeItem.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// The state of one farm: the main farm or an event's farm.
class EventState {
public:
    // For the main farm, adsWatched is the list in the player's data.
    explicit EventState(std::shared_ptr<const EventConfig> config, AdHistory::Collection adsWatched = {});
    EventState(const EventState&) = delete;
    EventState& operator=(const EventState&) = delete;

    const std::string& ID() const { return Config->ID; }
    // Names the folder of the location's own tables.
    const std::string& Type() const { return Config->Type; }
    // The same as Type. Config->Location is the place on the map.
    const std::string& Location() const { return Config->Type; }
    // Whether goals were reached whose rewards the player hasn't claimed.
    bool HasRewardsWaiting() const;
    // Whether the farm can no longer be visited: the event has ended, all its goals are reached, or its
    // rewards are claimed.
    bool IsOver(Kiln::DateTime now) const;

    const std::shared_ptr<const EventConfig> Config;
    EventShopPurchaseState::List Purchases;
    const Kiln::Property<bool> HasSeen{false};
    const Kiln::Property<bool> HasParticipated{false};
    const Kiln::Property<std::int64_t> LastSaved{0};      // 0 until the first save
    const Kiln::Property<std::int64_t> EventStartTime{0}; // time of the first visit
    const Kiln::Property<std::int64_t> EventEndTime{0};   // end of the event; 0 until the first visit
    const Kiln::Property<BigDouble> PrestigePoints;
    const Kiln::Property<BigDouble> CumulativePrestigePoints;
    const Kiln::Property<BigDouble> Money;
    const Kiln::Property<BigDouble> GenerationLifeTimeEarnings;
    const Kiln::Dictionary<std::string, std::shared_ptr<PlotState>> FarmState;
    const Kiln::Collection<std::shared_ptr<UpgradeItem>> CashUpgradeItems;
    const Kiln::Collection<std::shared_ptr<UpgradeItem>> SeedUpgradeItems;
    const Kiln::Property<float> RainTimer{0};
    const Kiln::Property<float> SunTimer{0}; // unused: all farms share PlayerData::SunTimer
    BigDouble UnpaidSunCoins;                // collected in the sun and not yet paid
    const Kiln::Property<float> FixHarvestTimer{0};
    const Kiln::Collection<std::string> CurrentPlotNames;
    const Kiln::Property<std::int32_t> HarvestsDone{0};
    const AdHistory::Collection AdsWatched;
    const Kiln::Property<std::int32_t> DailyDoublesStacked{0};
    const Kiln::Property<BigDouble> DailyDoubleLifetimeProfitTarget;
    const Kiln::Property<std::int32_t> PlayerGoalStep; // the tutorial's step, which events don't have
    const Kiln::Property<bool> PendingTimeSkipReminder{false};
    const Kiln::Property<std::int32_t> WaitingHours{0}; // hours of time skips that have yet to pass
    const Kiln::Property<float> EarlySeasonTimer{0};    // seconds until WaitingHours pass; needs a farmer
    const Kiln::Property<bool> RewardsClaimed{false};
    LocationGoalState::List GoalStates;
};

} // namespace Quorvel::Tillwick
