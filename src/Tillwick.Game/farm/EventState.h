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
    Kiln::Property<bool> HasSeen{false};
    Kiln::Property<bool> HasParticipated{false};
    Kiln::Property<std::int64_t> LastSaved{0};      // 0 until the first save
    Kiln::Property<std::int64_t> EventStartTime{0}; // time of the first visit
    Kiln::Property<std::int64_t> EventEndTime{0};   // end of the event; 0 until the first visit
    Kiln::Property<BigDouble> PrestigePoints;
    Kiln::Property<BigDouble> CumulativePrestigePoints;
    Kiln::Property<BigDouble> Money;
    Kiln::Property<BigDouble> GenerationLifeTimeEarnings;
    Kiln::Dictionary<std::string, std::shared_ptr<PlotState>> FarmState;
    Kiln::Collection<std::shared_ptr<UpgradeItem>> CashUpgradeItems;
    Kiln::Collection<std::shared_ptr<UpgradeItem>> SeedUpgradeItems;
    Kiln::Property<float> RainTimer{0};
    Kiln::Property<float> SunTimer{0}; // unused: all farms share PlayerData::SunTimer
    BigDouble UnpaidSunCoins;          // collected in the sun and not yet paid
    Kiln::Property<float> FixHarvestTimer{0};
    Kiln::Collection<std::string> CurrentPlotNames;
    Kiln::Property<std::int32_t> HarvestsDone{0};
    AdHistory::Collection AdsWatched;
    Kiln::Property<std::int32_t> DailyDoublesStacked{0};
    Kiln::Property<BigDouble> DailyDoubleLifetimeProfitTarget;
    Kiln::Property<std::int32_t> PlayerGoalStep; // the tutorial's step, which events don't have
    Kiln::Property<bool> PendingTimeSkipReminder{false};
    Kiln::Property<std::int32_t> WaitingHours{0}; // hours of time skips that have yet to pass
    Kiln::Property<float> EarlySeasonTimer{0};    // seconds of play until WaitingHours pass; needs a farmer
    Kiln::Property<bool> RewardsClaimed{false};
    LocationGoalState::List GoalStates;
};

} // namespace Quorvel::Tillwick
