#pragma once

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/config/EventConfig.h"
#include "Tillwick.Game/events/EventRunner.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class GameSettings;
class MainArguments;
class PlayerData;
class PopupHost;

// The current events: those of the calendar that are open or will be soon, and old ones with unclaimed
// rewards. Removes the farms of other old events.
class EventCollectionRunner {
public:
    using Runner = std::shared_ptr<EventRunner>;
    using Runners = std::vector<Runner>;

    EventCollectionRunner(const EventConfigs& configs, const ITimeService& timeService, PlayerData& player,
                          const MainArguments& arguments, EventRunner::Factory& runners,
                          const GameSettings& settings, PopupHost& popups);

    const EventConfigs& Configs;
    Runners EventRunners; // chosen when the farm is loaded, sorted by start date

    // Returns the runner of any event in the calendar, or null.
    Runner GetEventRunnerWithID(const std::string& id) const;

    // The events that are in this state now.
    Runners GetTeasingEvents() const;
    Runners GetActiveEvents() const;       // open, and the player has not joined in
    Runners GetParticipatedEvents() const; // open and joined, rewards not claimed
    Runners GetUncollectedEvents() const;  // with unclaimed rewards

    // Opens the event's status screen by itself, after this many quiet seconds.
    void ArmAutoClaim(const Runner& event, double quietSeconds);

private:
    bool IsBeingBought(const std::string& id) const;
    void ClearInvalidEventStates();
    void CreateRunners();

    const ITimeService& _timeService;
    PlayerData& _player;
    const MainArguments& _arguments;
    EventRunner::Factory& _runners;
    const GameSettings& _settings;
    PopupHost& _popups;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
