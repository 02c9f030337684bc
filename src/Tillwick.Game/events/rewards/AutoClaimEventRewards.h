#pragma once

#include "Kiln/container/Lifecycle.h"

namespace Quorvel::Tillwick {

class EventCollectionRunner;
class GameSettings;
class MainArguments;

// When the player comes to the main farm to claim an event's rewards, opens that event's status screen.
class AutoClaimEventRewards : public Kiln::IInitializable {
public:
    AutoClaimEventRewards(const MainArguments& arguments, EventCollectionRunner& events,
                          const GameSettings& settings)
        : _arguments(arguments), _events(events), _settings(settings) {}
    void Initialize() override;

private:
    const MainArguments& _arguments;
    EventCollectionRunner& _events;
    const GameSettings& _settings;
};

} // namespace Quorvel::Tillwick
