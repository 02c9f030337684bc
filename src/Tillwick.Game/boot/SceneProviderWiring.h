#pragma once

#include "Kiln/container/Container.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"

namespace Quorvel {
class BaseData;
}

namespace Quorvel::Tillwick {

// Lets the application's services use a service of the current farm, as long as the farm lives.
template <class T> class SceneProviderWiring : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    SceneProviderWiring(SceneServiceProvider<T>& provider, T& service)
        : _provider(provider), _service(service) {}
    void Initialize() override { _provider.Set(_service); }
    void Dispose() override { _provider.Clear(); }

private:
    SceneServiceProvider<T>& _provider;
    T& _service;
};

// Lists the farm's services that are shared in this way. The application's container has their providers, and
// each farm sets them.
template <class... T> struct SharedSceneServices {
    static void BindProviders(Kiln::Container& application) {
        (application.Bind<SceneServiceProvider<T>, ISceneServiceProvider<T>>(), ...);
    }
    static void BindWiring(Kiln::Container& scene) { (scene.Bind<SceneProviderWiring<T>>().AtStart(), ...); }
};

class GameAnalytics;
class GameService;
class IAPManager;
class ICloudSyncConflictResolver;
class MenuSlot;
class PlayerData;
class RewardService;
class UIState;
using FarmServicesForAll =
    SharedSceneServices<BaseData, PlayerData, GameAnalytics, ICloudSyncConflictResolver, UIState,
                        RewardService, IAPManager, GameService, MenuSlot>;

} // namespace Quorvel::Tillwick
