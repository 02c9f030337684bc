#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"

namespace Quorvel::Tillwick {

class ConfigsSettingsManager;
class GameService;
class ReloadSafeState;

// Gives each farm the newest campaigns. When others arrive later, it loads the farm anew in a quiet moment.
class ConfigReloader : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    ConfigReloader(ConfigsSettingsManager& settings, const ReloadSafeState& safeState,
                   const ISceneServiceProvider<GameService>& game)
        : _settings(settings), _safeState(safeState), _game(game) {}
    void Initialize() override;
    void Dispose() override { _reloads.End(); }

    // Whatever the farm is loaded for: what has waited is used from now on.
    void ApplyForNewMain();

private:
    void ReloadMain() const;

    ConfigsSettingsManager& _settings;
    const ReloadSafeState& _safeState;
    const ISceneServiceProvider<GameService>& _game;
    Kiln::Subscription _reloads;
};

// Each farm has one, which begins before all of its other services.
class ConfigReloadApplyPoint : public Kiln::IInitializable {
public:
    static constexpr int ExecutionOrder = -1000;

    explicit ConfigReloadApplyPoint(ConfigReloader& reloader) : _reloader(reloader) {}
    void Initialize() override { _reloader.ApplyForNewMain(); }

private:
    ConfigReloader& _reloader;
};

} // namespace Quorvel::Tillwick
