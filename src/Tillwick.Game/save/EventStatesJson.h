#pragma once

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/config/EventConfig.h"
#include "Tillwick.Game/events/shop/EventShopData.h"
#include "Tillwick.Game/progression/goals/LocationGoalDataFactory.h"
#include "Tillwick.Game/save/FarmSaveKeys.h"

namespace Quorvel::Tillwick {

class PlayerData;

// Writes the farms of events into the save, and reads them back. A farm that can't be read is kept unchanged.
class EventStatesJson {
public:
    EventStatesJson(const ITimeService& timeService, const EventConfigs& configs,
                    const FarmSaveKeys& farmKeys, EventShopData::Factory& shops,
                    LocationGoalDataFactory& goals)
        : _timeService(timeService), _configs(configs), _farmKeys(farmKeys), _shops(shops), _goals(goals) {}

    Kiln::Json EventStatesToJSON(const PlayerData& player) const;
    // Fills the player's EventStates from the section, which may be null. Farms of events that have left the
    // calendar are dropped, unless rewards or time skips are waiting there.
    void JSONToEventStates(const Kiln::Json* section, PlayerData& player) const;

private:
    // Returns the event of a farm, or null if the farm is no longer needed.
    std::shared_ptr<EventConfig> EventOf(const std::string& id, const Kiln::Json& farm) const;
    std::shared_ptr<EventState> JSONToEventState(const Kiln::Json& json,
                                                 const std::shared_ptr<EventConfig>& config,
                                                 std::int64_t saveFileVersion) const;
    void ListKeys(SaveKeys keys, EventState& farm) const;
    void GoalStates(SaveKeys& keys, EventState& farm) const;
    void Purchases(SaveKeys& keys, EventState& farm) const;

    const ITimeService& _timeService;
    const EventConfigs& _configs;
    const FarmSaveKeys _farmKeys;
    EventShopData::Factory& _shops;
    LocationGoalDataFactory& _goals;
};

} // namespace Quorvel::Tillwick
