#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Core/player/AdHistory.h"
#include "Tillwick.Game/config/EventConfig.h"
#include "Tillwick.Game/events/EventShopPurchaseState.h"
#include "Tillwick.Game/events/LocationGoalState.h"
#include "Tillwick.Game/farm/plots/PlotState.h"
#include "Tillwick.Game/farm/upgrades/UpgradeItem.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// The farm of one location. That of the main farm shares its fields with the player's record: a change of the
// one is a change of the other.
class EventState {
public:
    explicit EventState(std::shared_ptr<const EventConfig> config);
    EventState(const EventState&) = delete;
    EventState& operator=(const EventState&) = delete;

    const std::string& ID() const { return Config->ID; }
    // Names the folder of the location's own tables.
    const std::string& Type() const { return Config->Type; }
    const std::string& Location() const { return Config->Type; }

    const std::shared_ptr<const EventConfig> Config;
    EventShopPurchaseState::List Purchases;
    Kiln::Property<bool> HasSeen{false};
    Kiln::Property<bool> HasParticipated{false};
    Kiln::Property<std::int64_t> LastSaved{0};      // 0 when it was never saved
    Kiln::Property<std::int64_t> EventStartTime{0}; // the first visit
    Kiln::Property<std::int64_t> EventEndTime{0};   // 0 until the first visit
    Kiln::Property<BigDouble> PrestigePoints;
    Kiln::Property<BigDouble> CumulativePrestigePoints;
    Kiln::Property<BigDouble> Money;
    Kiln::Property<BigDouble> GenerationLifeTimeEarnings;
    Kiln::Dictionary<std::string, std::shared_ptr<PlotState>> FarmState;
    Kiln::Collection<std::shared_ptr<UpgradeItem>> CashUpgradeItems;
    Kiln::Collection<std::shared_ptr<UpgradeItem>> SeedUpgradeItems;
    Kiln::Property<float> RainTimer{0};
    Kiln::Property<float> SunTimer{0}; // not saved
    Kiln::Property<float> FixHarvestTimer{0};
    Kiln::Collection<std::string> CurrentPlotNames;
    Kiln::Property<std::int32_t> HarvestsDone{0};
    AdHistory::Collection AdsWatched;
    Kiln::Property<std::int32_t> DailyDoublesStacked{0};
    Kiln::Property<BigDouble> DailyDoubleLifetimeProfitTarget;
    Kiln::Property<std::int32_t> PlayerGoalStep; // events have no tutorial
    Kiln::Property<bool> PendingTimeSkipReminder{false};
    Kiln::Property<bool> RewardsClaimed{false};
    LocationGoalState::List GoalStates;
};

} // namespace Quorvel::Tillwick
