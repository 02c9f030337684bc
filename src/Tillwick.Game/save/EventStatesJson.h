#pragma once

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/config/EventConfig.h"
#include "Tillwick.Game/events/shop/EventShopData.h"
#include "Tillwick.Game/progression/goals/LocationGoalDataFactory.h"
#include "Tillwick.Game/save/FarmSaveKeys.h"

namespace Quorvel::Tillwick {

class PlayerData;

// The farms of events as the save holds them. One that can't be read harms no other: it is kept as it is.
class EventStatesJson {
public:
    EventStatesJson(const ITimeService& timeService, const EventConfigs& configs,
                    const FarmSaveKeys& farmKeys, EventShopData::Factory& shops,
                    LocationGoalDataFactory& goals)
        : _timeService(timeService), _configs(configs), _farmKeys(farmKeys), _shops(shops), _goals(goals) {}

    Kiln::Json EventStatesToJSON(const PlayerData& player) const;
    // Gives the player's record its farms, beside the main one. Of events that have left the calendar only
    // those stay whose rewards wait. There may be no section in the save.
    void JSONToEventStates(const Kiln::Json* section, PlayerData& player) const;

private:
    // The event that a farm belongs to; nothing when nobody needs to know any more.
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
