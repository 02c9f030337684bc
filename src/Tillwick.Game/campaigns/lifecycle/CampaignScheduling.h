#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel {
template <class T> class ISceneServiceProvider;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class CampaignMachineRegistry;
class GameService;
class IConfigsSettingsManager;

// Tells the campaigns when something outside of them has changed: there are other ones, the player is back,
// or a farm begins. Those that have failed get another chance with the last two.
class CampaignScheduling : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    CampaignScheduling(CampaignMachineRegistry& registry, const IConfigsSettingsManager& settings,
                       const ISceneServiceProvider<GameService>& farm)
        : _registry(registry), _settings(settings), _farm(farm) {}
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

private:
    CampaignMachineRegistry& _registry;
    const IConfigsSettingsManager& _settings;
    const ISceneServiceProvider<GameService>& _farm;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
