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

// Gives campaigns that have failed another try, with each farm and whenever the player comes back.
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
    std::set<std::string> _armedIds; // each has one try
    Kiln::Subscriptions _lifetime;
};

} // namespace Quorvel::Tillwick
