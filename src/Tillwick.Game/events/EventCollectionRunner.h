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

// The events that matter now: those of the calendar that are open or soon will be, and old ones whose rewards
// still wait. Farms of others are forgotten.
class EventCollectionRunner {
public:
    using Runner = std::shared_ptr<EventRunner>;
    using Runners = std::vector<Runner>;

    EventCollectionRunner(const EventConfigs& configs, const ITimeService& timeService, PlayerData& player,
                          const MainArguments& arguments, EventRunner::Factory& runners,
                          const GameSettings& settings, PopupHost& popups);

    const EventConfigs& Configs;
    Runners EventRunners; // as they were when the farm was shown, by their dates

    // The runner of any event of the calendar; none when there is no such event.
    Runner GetEventRunnerWithID(const std::string& id) const;

    // Those for which it is so at this moment.
    Runners GetTeasingEvents() const;
    Runners GetActiveEvents() const;       // open, and the player has not joined in
    Runners GetParticipatedEvents() const; // open, joined and not paid
    Runners GetUncollectedEvents() const;  // with rewards that wait

    // Opens the event's status screen by itself, after so much quiet.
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
