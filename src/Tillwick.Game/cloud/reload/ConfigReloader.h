#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"

namespace Quorvel::Tillwick {

class ConfigsSettingsManager;
class GameService;
class ReloadSafeState;

// Gives each farm the newest campaigns. If newer ones arrive during play, reloads the farm in a quiet moment.
class ConfigReloader : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    ConfigReloader(ConfigsSettingsManager& settings, const ReloadSafeState& safeState,
                   const ISceneServiceProvider<GameService>& game)
        : _settings(settings), _safeState(safeState), _game(game) {}
    void Initialize() override;
    void Dispose() override { _reloads.End(); }

    // Publishes the waiting campaigns. To be called whenever a farm is loaded, for whatever reason.
    void ApplyForNewMain();

private:
    void ReloadMain();

    ConfigsSettingsManager& _settings;
    const ReloadSafeState& _safeState;
    const ISceneServiceProvider<GameService>& _game;
    Kiln::Subscription _reloads;
};

// Runs when a farm is loaded, before the farm's other services are initialised.
class ConfigReloadApplyPoint : public Kiln::IInitializable {
public:
    static constexpr int ExecutionOrder = -1000;

    explicit ConfigReloadApplyPoint(ConfigReloader& reloader) : _reloader(reloader) {}
    void Initialize() override { _reloader.ApplyForNewMain(); }

private:
    ConfigReloader& _reloader;
};

} // namespace Quorvel::Tillwick
