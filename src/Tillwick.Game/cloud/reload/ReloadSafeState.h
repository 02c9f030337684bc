#pragma once

#include "Tillwick.Core/scene/SceneServiceProvider.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class IAPManager;
class MenuSlot;
class ReloadBlockers;
class UIState;

// Knows the quiet moments in which the farm can be loaded anew without the player minding.
class ReloadSafeState {
public:
    static constexpr double SafeStateHold = 10; // seconds without a touch, with nothing open or going on

    ReloadSafeState(const ISceneServiceProvider<UIState>& uiState,
                    const ISceneServiceProvider<IAPManager>& store,
                    const ISceneServiceProvider<GameService>& game,
                    const ISceneServiceProvider<MenuSlot>& slot, const ReloadBlockers& blockers)
        : _uiState(uiState), _store(store), _game(game), _slot(slot), _blockers(blockers) {}

    // After each such time of quiet.
    Kiln::Stream<bool> WhenSafe() const;
    // What a reload would disturb now, for developers; empty when there is nothing.
    std::string BlockReason() const;

private:
    const ISceneServiceProvider<UIState>& _uiState;
    const ISceneServiceProvider<IAPManager>& _store;
    const ISceneServiceProvider<GameService>& _game;
    const ISceneServiceProvider<MenuSlot>& _slot;
    const ReloadBlockers& _blockers;
};

} // namespace Quorvel::Tillwick
