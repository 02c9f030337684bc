#pragma once

#include "Tillwick.Game/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/save/SaveLoad.h"

namespace Quorvel::Tillwick {

class PlayerData;

// Reads the player's record for a farm.
class PlayerDataFactory {
public:
    PlayerDataFactory(SaveLoad& saveLoad, UnbiasedTimeService& timeService, const GameSettings& settings)
        : _saveLoad(saveLoad), _timeService(timeService), _settings(settings) {}

    std::shared_ptr<PlayerData> Create();

private:
    // Older saves have times of the device's own clock. Corrects them once, when the server's time is known.
    void SwitchToUtcTime(PlayerData& player) const;

    SaveLoad& _saveLoad;
    UnbiasedTimeService& _timeService;
    const GameSettings& _settings;
};

} // namespace Quorvel::Tillwick
