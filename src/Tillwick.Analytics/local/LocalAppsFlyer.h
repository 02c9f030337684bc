#pragma once

#include "Tillwick.Analytics/IAppsFlyerAdapter.h"

#include <deque>
#include <utility>

namespace Quorvel::Tillwick {

class IOneTrustSdk;
class PartnerReports;

// The attribution partner of a build without a real one. It respects the player's consents like a real one,
// and writes what it may know into a file on this device.
class LocalAppsFlyer : public IAppsFlyerAdapter {
public:
    LocalAppsFlyer(PartnerReports& reports, const IOneTrustSdk& platform)
        : _reports(reports), _platform(platform) {}

    void InitializeSdk(const std::string& developerKey, const std::string& appId) override;
    Kiln::ReadOnlyProperty<bool> IsInitialized() const override { return _isInitialized; }

    void StartSdk() override;
    bool HasStarted() const override { return _hasStarted; }
    void EnableTcfDataCollection(bool isEnabled) override;
    void SetConsentData(const AppsFlyerConsent& consent) override;
    void RestrictDataSharing(bool isRestricted) override;

    void SetPlayerId(const std::string& id) override;
    void SendEvent(const std::string& name, const EventParameters& parameters) override;
    void LogAdRevenue(const AdInfo& ad) override;
    void RegisterUninstallToken(const std::string& token) override;

private:
    bool MayUseData() const;
    // Reports only once the partner has started and may use data.
    void Report(std::string_view call, const Kiln::Json& parameters) const;

    PartnerReports& _reports;
    const IOneTrustSdk& _platform;
    Kiln::Property<bool> _isInitialized{false};
    bool _hasStarted = false;
    bool _asksPlatform = false;
    bool _hasConsent = false;
    std::string _playerId;
    std::deque<std::pair<std::string, EventParameters>> _early; // events from before the start
};

} // namespace Quorvel::Tillwick
