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

// Asks the backend for the player's campaigns, one request after the other, each as soon as the gate is open.
// None of its tasks fails.
class ConfigsRunner : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    using Outcome = CampaignRefreshOutcome;

    ConfigsRunner(Kestrun::IConfigApi& api, const CampaignRequestGate& gate, const ILoginManager& login,
                  const IAccountManager& account, const SegmentationAttributes& attributes,
                  ConfigsSettingsManager& settings);
    void Initialize() override;
    void Dispose() override;

    // Whether there are other campaigns by now. If only needed, the answer that there is already will do.
    Kiln::Task<Outcome> RefreshAsync(bool onlyIfNeeded = false);
    // Has them chosen anew, for the player's attributes of now.
    Kiln::Task<Outcome> RefreshCampaignsAsync();
    // Forgets what belonged to another account.
    void UpdateAccount();

    Kiln::ReadOnlyProperty<CampaignFetchStatus> FetchStatus() const { return _fetchStatus; }
    // The groups to which the backend counts the player.
    Kiln::ReadOnlyProperty<std::vector<std::string>> SegmentIds() const { return _segmentIds; }

private:
    Kiln::Task<Outcome> Start(bool usesProperties);
    Kiln::Task<Outcome> Run(int refreshId, std::optional<Kiln::Task<Outcome>> before, bool usesProperties);
    Kiln::Task<Outcome> Fetch(int publication);
    Kiln::Task<Outcome> FetchForAttributes(int publication);
    bool MayPublish(int publication);
    void PublishSegmentIds(const Kestrun::EventsResponse& answer) const;

    Outcome TakeAll(const Kestrun::EventsResponse& answer);
    Outcome TakeNews(const Kestrun::EventsResponse& answer);
    Outcome Hold(const Kestrun::EventsResponse& answer);
    Outcome Fail(const std::string& reason);
    void ReportContractAnomaly(const std::string& anomaly);

    Kestrun::IConfigApi& _api;
    const CampaignRequestGate& _gate;
    const ILoginManager& _login;
    const IAccountManager& _account;
    const SegmentationAttributes& _attributes;
    ConfigsSettingsManager& _settings;

    std::optional<Kiln::Task<Outcome>> _refreshTask; // the newest
    int _refreshId = 0;                              // of that one
    bool _refreshTaskUsesProperties = false;
    bool _refreshRequestedWhileInFlight = false;
    std::string _playerId;
    std::string _campaignSelectionSignature; // of how the campaigns were chosen
    int _publicationVersion = 0;             // answers to older requests come too late
    int _fetchId = 0;                        // of the last request that was sent
    int _sentAttributesVersion;              // the one that the backend has
    bool _contractAnomalyReported = false;
    bool _isDisposed = false;
    const Kiln::Property<CampaignFetchStatus> _fetchStatus{CampaignFetchStatus::Idle};
    const Kiln::Property<std::vector<std::string>> _segmentIds;
    Kiln::Subscription _logins;
};

} // namespace Quorvel::Tillwick
