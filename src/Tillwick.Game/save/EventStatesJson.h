#pragma once

#include "Tillwick.Game/events/EventShopData.h"
#include "Tillwick.Game/events/EventState.h"
#include "Tillwick.Game/progression/LocationGoalDataFactory.h"
#include "Tillwick.Game/save/FarmSaveKeys.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

// The farms of events as the save holds them. One that can't be read harms no other: it is kept as it is.
class EventStatesJson {
public:
    EventStatesJson(const ITimeService& timeService, const EventConfigs& configs,
                    const FarmSaveKeys& farmKeys, EventShopData::Factory& shops,
                    LocationGoalDataFactory& goals)
        : _timeService(timeService), _configs(configs), _farmKeys(farmKeys), _shops(shops), _goals(goals) {}

    Kiln::JSONObject ToJSON(const PlayerData& player) const;
    // Gives the player's record its farms, the main one among them. Events that are over are left out. There
    // may be no section in the save.
    void Read(const Kiln::JSONObject* section, PlayerData& player) const;

private:
    using Key = SaveKey<EventState>;

    // Nothing for events whose goals this build does not have.
    std::shared_ptr<EventState> ReadFarm(const Kiln::JSONObject& json,
                                         const std::shared_ptr<EventConfig>& config,
                                         std::int64_t saveFileVersion) const;
    std::vector<Key> MakeKeys(const EventConfig& config, std::int64_t saveFileVersion) const;
    Key TicksOrNow(std::string name, Kiln::Property<std::int64_t> EventState::* field) const;
    Key GoalStates(const EventConfig& config) const;
    Key Purchases(const EventConfig& config) const;
    static Key PlayerGoalStep(std::int64_t saveFileVersion);

    const ITimeService& _timeService;
    const EventConfigs& _configs;
    const FarmSaveKeys _farmKeys;
    EventShopData::Factory& _shops;
    LocationGoalDataFactory& _goals;
};

} // namespace Quorvel::Tillwick
