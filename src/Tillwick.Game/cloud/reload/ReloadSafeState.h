#pragma once

#include "Tillwick.Core/scene/SceneServiceProvider.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class IAPManager;
class MenuSlot;
class ReloadBlockers;
class UIState;

// Finds quiet moments in which a reload of the farm doesn't disturb the player.
class ReloadSafeState {
public:
    static constexpr double SafeStateHold = 10; // seconds without a touch, with nothing open or going on

    ReloadSafeState(const ISceneServiceProvider<UIState>& uiState,
                    const ISceneServiceProvider<IAPManager>& store,
                    const ISceneServiceProvider<GameService>& game,
                    const ISceneServiceProvider<MenuSlot>& slot, const ReloadBlockers& blockers)
        : _uiState(uiState), _store(store), _game(game), _slot(slot), _blockers(blockers) {}

    // Sends true after every SafeStateHold seconds of quiet.
    Kiln::Stream<bool> WhenSafe() const;
    // Says why the farm can't be reloaded now, in words for developers. Empty if it can.
    std::string BlockReason() const;

private:
    const ISceneServiceProvider<UIState>& _uiState;
    const ISceneServiceProvider<IAPManager>& _store;
    const ISceneServiceProvider<GameService>& _game;
    const ISceneServiceProvider<MenuSlot>& _slot;
    const ReloadBlockers& _blockers;
};

} // namespace Quorvel::Tillwick
