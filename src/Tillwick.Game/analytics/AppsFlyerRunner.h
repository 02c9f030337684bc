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

// Prepares the attribution partner when the first farm opens, and reports milestones to it. With these, the
// partner compares where players come from. The player's consents decide whether and when it starts.
class AppsFlyerRunner : public Kiln::IDisposable {
public:
    AppsFlyerRunner(IAppsFlyerAdapter& partner, const IAccountManager& accounts, const GameSettings& settings,
                    const PlayerData& player, const ITimeService& timeService);
    void Dispose() override { _subscriptions.End(); }

private:
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
