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

// The farm of one location.
class EventState {
public:
    // The ads that are watched on the main farm count in the player's own list.
    explicit EventState(std::shared_ptr<const EventConfig> config, AdHistory::Collection adsWatched = {});
    EventState(const EventState&) = delete;
    EventState& operator=(const EventState&) = delete;

    const std::string& ID() const { return Config->ID; }
    // Names the folder of the location's own tables.
    const std::string& Type() const { return Config->Type; }
    // The same. The place on the map is Config->Location.
    const std::string& Location() const { return Config->Type; }
    // Goals were reached there and are not paid.
    bool HasRewardsWaiting() const;
    bool AreAllGoalsReached() const;
    // Nobody can go there any more: the event has ended, all its goals are reached, or its rewards are paid.
    bool IsOver(Kiln::DateTime now) const;

    const std::shared_ptr<const EventConfig> Config;
    EventShopPurchaseState::List Purchases;
    const Kiln::Property<bool> HasSeen{false};
    const Kiln::Property<bool> HasParticipated{false};
    const Kiln::Property<std::int64_t> LastSaved{0};      // 0 when it was never saved
    const Kiln::Property<std::int64_t> EventStartTime{0}; // the first visit
    const Kiln::Property<std::int64_t> EventEndTime{0};   // 0 until the first visit
    const Kiln::Property<BigDouble> PrestigePoints;
    const Kiln::Property<BigDouble> CumulativePrestigePoints;
    const Kiln::Property<BigDouble> Money;
    const Kiln::Property<BigDouble> GenerationLifeTimeEarnings;
    const Kiln::Dictionary<std::string, std::shared_ptr<PlotState>> FarmState;
    const Kiln::Collection<std::shared_ptr<UpgradeItem>> CashUpgradeItems;
    const Kiln::Collection<std::shared_ptr<UpgradeItem>> SeedUpgradeItems;
    const Kiln::Property<float> RainTimer{0};
    const Kiln::Property<float> SunTimer{0}; // not used: all farms have the sun of PlayerData
    BigDouble UnpaidSunCoins;                // collected in the sun
    const Kiln::Property<float> FixHarvestTimer{0};
    const Kiln::Collection<std::string> CurrentPlotNames;
    const Kiln::Property<std::int32_t> HarvestsDone{0};
    const AdHistory::Collection AdsWatched;
    const Kiln::Property<std::int32_t> DailyDoublesStacked{0};
    const Kiln::Property<BigDouble> DailyDoubleLifetimeProfitTarget;
    const Kiln::Property<std::int32_t> PlayerGoalStep; // events have no tutorial
    const Kiln::Property<bool> PendingTimeSkipReminder{false};
    const Kiln::Property<std::int32_t> WaitingHours{0}; // of time skips that wait to pass
    const Kiln::Property<float> EarlySeasonTimer{0};    // seconds that farmers work before they do
    const Kiln::Property<bool> RewardsClaimed{false};
    LocationGoalState::List GoalStates;
};

} // namespace Quorvel::Tillwick
