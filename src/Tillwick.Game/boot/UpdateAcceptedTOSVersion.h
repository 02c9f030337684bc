/*
 * Raises the accepted version to the required minimum when it is initialized, and saves the player
 * only if that changed something.
 */
#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/save/ISaveLoad.h"

namespace Quorvel::Tillwick {

// Players who have reached a farm have accepted the terms of service.
class UpdateAcceptedTOSVersion : public Kiln::IInitializable {
public:
    UpdateAcceptedTOSVersion(const GameSettings& settings, BaseData& player, ISaveLoad& saveLoad)
        : _settings(settings), _player(player), _saveLoad(saveLoad) {}

    void Initialize() override {
        // The version never goes down. With a minimum of 3, a player at 5 stays there without a
        // save, while one at 2 is set to 3 and saved.
        if (_player.AcceptedVersion >= _settings.MinimumAcceptedVersion) return;
        _player.AcceptedVersion = _settings.MinimumAcceptedVersion;
        _saveLoad.Save(_player, Consts::SaveReasonAcceptedTos);
    }

private:
    const GameSettings& _settings;
    BaseData& _player;
    ISaveLoad& _saveLoad;
};

} // namespace Quorvel::Tillwick
