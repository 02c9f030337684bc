#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Ads/AdInfo.h"
#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Game/save/identity/IPlayerIdentitySink.h"

#include <string>

namespace Quorvel::Tillwick {

// What the player lets the attribution partner do, where the partner doesn't ask the consent platform.
struct AppsFlyerConsent {
    bool IsUserSubjectToGDPR = false; // under that law it asks
    bool HasConsentForDataUsage = false;
    bool HasConsentForAdsPersonalization = false;
    bool HasConsentForAdStorage = false;
};

// The one door to the attribution partner, who tells which ad has brought a player.
class IAppsFlyerAdapter : public IPlayerIdentitySink {
public:
    virtual void InitializeSdk(const std::string& developerKey, const std::string& appId) = 0;
    virtual Kiln::ReadOnlyProperty<bool> IsInitialized() const = 0;

    // Consents must have been told before. Later calls tell of a new session.
    virtual void StartSdk() = 0;
    virtual bool HasStarted() const = 0;
    virtual void EnableTcfDataCollection(bool isEnabled) = 0;
    virtual void SetConsentData(const AppsFlyerConsent& consent) = 0;
    virtual void RestrictDataSharing(bool isRestricted) = 0;

    // Events from before the start are kept until then.
    virtual void SendEvent(const std::string& name, const EventParameters& parameters = {}) = 0;
    virtual void LogAdRevenue(const AdInfo& ad) = 0;
    // For the partner to learn when the game is removed.
    virtual void RegisterUninstallToken(const std::string& token) = 0;
};

} // namespace Quorvel::Tillwick
