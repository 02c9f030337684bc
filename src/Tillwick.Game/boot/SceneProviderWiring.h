#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Core/SceneServiceProvider.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

// Shows the services of the running farm to those that live as long as the game.
class SceneProviderWiring : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    SceneProviderWiring(SceneServiceProvider<PlayerData>& playerProvider, PlayerData& player,
                        SceneServiceProvider<GameAnalytics>& analyticsProvider, GameAnalytics& analytics)
        : _playerProvider(playerProvider), _player(player), _analyticsProvider(analyticsProvider),
          _analytics(analytics) {}

    void Initialize() override {
        _playerProvider.Set(_player);
        _analyticsProvider.Set(_analytics);
    }
    void Dispose() override {
        _playerProvider.Clear();
        _analyticsProvider.Clear();
    }

private:
    SceneServiceProvider<PlayerData>& _playerProvider;
    PlayerData& _player;
    SceneServiceProvider<GameAnalytics>& _analyticsProvider;
    GameAnalytics& _analytics;
};

} // namespace Quorvel::Tillwick
