#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Ads/AdInfo.h"
#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Game/save/identity/IPlayerIdentitySink.h"

#include <string>

namespace Quorvel::Tillwick {

// The player's consents, in the form that the attribution partner expects. Not used if the partner asks the
// consent platform itself.
struct AppsFlyerConsent {
    bool IsUserSubjectToGDPR = false; // never set: under that law, the partner asks the platform
    bool HasConsentForDataUsage = false;
    bool HasConsentForAdsPersonalization = false;
    bool HasConsentForAdStorage = false;
};

// The only interface to the attribution partner, which finds out which ad has brought a player.
class IAppsFlyerAdapter : public IPlayerIdentitySink {
public:
    virtual void InitializeSdk(const std::string& developerKey, const std::string& appId) = 0;
    virtual Kiln::ReadOnlyProperty<bool> IsInitialized() const = 0;

    // The consents must be set before the first call. Later calls report a new session.
    virtual void StartSdk() = 0;
    virtual bool HasStarted() const = 0;
    virtual void EnableTcfDataCollection(bool isEnabled) = 0;
    virtual void SetConsentData(const AppsFlyerConsent& consent) = 0;
    virtual void RestrictDataSharing(bool isRestricted) = 0;

    // Events from before the start are kept until the start.
    virtual void SendEvent(const std::string& name, const EventParameters& parameters = {}) = 0;
    virtual void LogAdRevenue(const AdInfo& ad) = 0;
    // Lets the partner notice when the game is uninstalled.
    virtual void RegisterUninstallToken(const std::string& token) = 0;
};

} // namespace Quorvel::Tillwick
