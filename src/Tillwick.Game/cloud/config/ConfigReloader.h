#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class ConfigsSettingsManager;
class GameService;
class MenuSlot;
class ReloadBlockers;

// Gives each farm the newest campaigns before anything else begins. When others arrive later, it loads the
// farm anew in a quiet moment.
class ConfigReloader : public Kiln::IInitializable {
public:
    static constexpr int ExecutionOrder = -1000;
    static constexpr double SafeStateHold = 10; // seconds without a touch, with nothing open or going on

    ConfigReloader(ConfigsSettingsManager& settings, GameService& game, const MenuSlot& slot,
                   const ReloadBlockers& blockers)
        : _settings(settings), _game(game), _slot(slot), _blockers(blockers) {}
    void Initialize() override;

private:
    Kiln::Stream<bool> WhenSafe() const;

    ConfigsSettingsManager& _settings;
    GameService& _game;
    const MenuSlot& _slot;
    const ReloadBlockers& _blockers;
};

} // namespace Quorvel::Tillwick
