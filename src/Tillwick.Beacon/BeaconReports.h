#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/json/Json.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Game/shop/store/IStore.h"

#include <vector>

namespace Quorvel {
class IAccountManager;
class IPlayerPrefs;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class BeaconRunner;
class ConsentRunner;
class GameSettings;
class IAPManager;
class IFirebaseAnalyticsAdapter;
class IProgressSnapshotProvider;
class PlayerData;
class SessionService;
struct IAPItem;

// Reports to the maker's back office: one login for each run of the game, payments, and purchases that fail.
class BeaconReports : public Kiln::IDisposable {
public:
    BeaconReports(BeaconRunner& runner, const ConsentRunner& consents,
                  const IFirebaseAnalyticsAdapter& analytics, const IAccountManager& accounts,
                  const PlayerData& player, const SessionService& sessions, const IAPManager& store,
                  const IProgressSnapshotProvider& saves, IPlayerPrefs& preferences,
                  const GameSettings& settings);
    void Dispose() override { _subscriptions.End(); }

private:
    Kiln::Json Describe(const char* event) const;
    Kiln::Json DescribeLogin() const;
    Kiln::Json DescribeSale(const IAPItem& item, const std::optional<StoreProduct>& product,
                            const std::string& transactionId, bool isValidated) const;
    Kiln::Json DescribeConsents() const;

    const ConsentRunner& _consents;
    const IFirebaseAnalyticsAdapter& _analytics;
    const IAccountManager& _accounts;
    const PlayerData& _player;
    const SessionService& _sessions;
    // Sales that aren't in a save yet. If the game ends before they are, the store reports the payment again.
    std::vector<Kiln::Json> _unsaved;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
