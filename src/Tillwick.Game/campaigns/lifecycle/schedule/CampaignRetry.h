#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"

#include <set>
#include <string>

namespace Quorvel {
template <class T> class ISceneServiceProvider;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class CampaignMachineRegistry;
class GameService;

// Retries failed campaigns whenever a farm is loaded or the player comes back.
class CampaignRetry : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    CampaignRetry(const ISceneServiceProvider<GameService>& game, CampaignMachineRegistry& registry)
        : _game(game), _registry(registry) {}
    void Initialize() override;
    void Dispose() override { _lifetime.End(); }

private:
    void ArmAndRetry();
    void RetryArmed();

    const ISceneServiceProvider<GameService>& _game;
    CampaignMachineRegistry& _registry;
    std::set<std::string> _armedIds; // failed campaigns, each to be retried once
    Kiln::Subscriptions _lifetime;
};

} // namespace Quorvel::Tillwick
