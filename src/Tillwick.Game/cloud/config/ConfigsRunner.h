#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Game/cloud/config/CampaignFetchStatus.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"

namespace Quorvel {
class IAccountManager;
}

namespace Quorvel::Kestrun {
class IConfigApi;
}

namespace Quorvel::Tillwick {

class CampaignRequestGate;
class ILoginManager;
class KestrunSessionEvents;
class SegmentationAttributes;

// Asks the backend for the player's campaigns: after each login, when the session is renewed, which happens
// every hour, and when the player's attributes have changed.
class ConfigsRunner : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    ConfigsRunner(Kestrun::IConfigApi& api, const CampaignRequestGate& gate, ILoginManager& login,
                  const KestrunSessionEvents& session, const IAccountManager& account,
                  const SegmentationAttributes& attributes)
        : _api(api), _gate(gate), _login(login), _session(session), _account(account),
          _attributes(attributes) {}
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    // Asks as soon as the gate is open, and again every half minute until there is an answer.
    void Refresh() { _isWanted.Set(true); }

    // The newest campaigns; null until there are any for this account.
    Kiln::ReadOnlyProperty<CampaignPackage> Received() const { return _received; }
    Kiln::ReadOnlyProperty<CampaignFetchStatus> FetchStatus() const { return _fetchStatus; }
    // The groups to which the backend counts the player.
    Kiln::ReadOnlyProperty<std::vector<std::string>> SegmentIds() const { return _segmentIds; }

private:
    Kiln::Routine RefreshWhenWanted();
    Kiln::Task<bool> Fetch();
    bool Take(const Kestrun::EventsResponse& response, bool isForNewAttributes);
    // Forgets what belonged to another account.
    void UpdateAccount();

    Kestrun::IConfigApi& _api;
    const CampaignRequestGate& _gate;
    ILoginManager& _login;
    const KestrunSessionEvents& _session;
    const IAccountManager& _account;
    const SegmentationAttributes& _attributes;

    std::string _playerId;
    int _knownAttributes = 0;                // the version that the backend has
    std::string _contentSignature;           // of what was received
    std::string _campaignSelectionSignature; // of how it was chosen
    const Kiln::Property<bool> _isWanted{true};
    const Kiln::Property<CampaignPackage> _received;
    const Kiln::Property<CampaignFetchStatus> _fetchStatus{CampaignFetchStatus::Idle};
    const Kiln::Property<std::vector<std::string>> _segmentIds;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
