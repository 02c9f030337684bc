#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"
#include "Tillwick.Game/cloud/config/CampaignFetchStatus.h"

#include <optional>
#include <string>
#include <vector>

namespace Quorvel {
class IAccountManager;
}

namespace Quorvel::Kestrun {
class IConfigApi;
}

namespace Quorvel::Tillwick {

class CampaignRequestGate;
class ConfigsSettingsManager;
class ILoginManager;
class SegmentationAttributes;

// Requests the player's campaigns from the backend, one request after the other, each as soon as the gate is
// open. Its tasks never raise an error.
class ConfigsRunner : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    using Outcome = CampaignRefreshOutcome;

    ConfigsRunner(Kestrun::IConfigApi& api, const CampaignRequestGate& gate, const ILoginManager& login,
                  const IAccountManager& account, const SegmentationAttributes& attributes,
                  ConfigsSettingsManager& settings);
    void Initialize() override;
    void Dispose() override;

    // Returns whether there are new campaigns. With onlyIfNeeded, an earlier successful refresh is enough.
    Kiln::Task<Outcome> RefreshAsync(bool onlyIfNeeded = false);
    // Has the backend choose campaigns again, by the player's current attributes.
    Kiln::Task<Outcome> RefreshCampaignsAsync();
    // Forgets what belonged to the previous account, if the player has another one now.
    void UpdateAccount();

    Kiln::ReadOnlyProperty<CampaignFetchStatus> FetchStatus() const { return _fetchStatus; }
    // The groups to which the backend assigns the player.
    Kiln::ReadOnlyProperty<std::vector<std::string>> SegmentIds() const { return _segmentIds; }

private:
    Kiln::Task<Outcome> Start(bool usesProperties);
    Kiln::Task<Outcome> Run(int refreshId, std::optional<Kiln::Task<Outcome>> before, bool usesProperties);
    Kiln::Task<Outcome> Fetch(int publication);
    Kiln::Task<Outcome> FetchForAttributes(int publication);
    bool MayPublish(int publication);
    void PublishSegmentIds(const Kestrun::EventsResponse& answer);

    Outcome HandleFullResponse(const Kestrun::EventsResponse& answer);
    Outcome HandleUpdate(const Kestrun::EventsResponse& answer);
    Outcome Hold(const Kestrun::EventsResponse& answer);
    Outcome Fail(const std::string& reason);
    void ReportContractAnomaly(const std::string& anomaly);

    Kestrun::IConfigApi& _api;
    const CampaignRequestGate& _gate;
    const ILoginManager& _login;
    const IAccountManager& _account;
    const SegmentationAttributes& _attributes;
    ConfigsSettingsManager& _settings;

    std::optional<Kiln::Task<Outcome>> _refreshTask; // the newest refresh
    int _refreshId = 0;                              // number of the newest refresh
    bool _refreshTaskUsesProperties = false;
    bool _refreshRequestedWhileInFlight = false;
    std::string _playerId;
    std::string _campaignSelectionSignature; // identifies how the backend chose the campaigns
    int _publicationVersion = 0;             // responses to requests of an earlier version are ignored
    int _fetchId = 0;                        // number of the latest request
    int _sentAttributesVersion;              // the version that the backend has
    bool _contractAnomalyReported = false;
    bool _isDisposed = false;
    Kiln::Property<CampaignFetchStatus> _fetchStatus{CampaignFetchStatus::Idle};
    Kiln::Property<std::vector<std::string>> _segmentIds;
    Kiln::Subscription _logins;
};

} // namespace Quorvel::Tillwick
