#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel {
class IAccountManager;
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class GameSettings;
class IAppsFlyerAdapter;
class PlayerData;

// Gets the attribution partner ready with the first farm, and tells it of the steps by which it compares
// where players come from. Whether and when the partner starts is up to the player's consents.
class AppsFlyerRunner : public Kiln::IDisposable {
public:
    AppsFlyerRunner(IAppsFlyerAdapter& partner, const IAccountManager& accounts, const GameSettings& settings,
                    const PlayerData& player, const ITimeService& timeService);
    void Dispose() override { _subscriptions.End(); }

private:
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
