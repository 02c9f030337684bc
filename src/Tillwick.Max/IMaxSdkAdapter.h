#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Ads/AdInfo.h"
#include "Tillwick.Ads/IAdCountryProvider.h"

#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// A report of the network on an ad unit.
struct AdUnitNews {
    std::string AdUnitId;
    std::optional<AdInfo> Info = {};
};

struct AdUnitFailure {
    std::string AdUnitId;
    int Code = 0;
    std::string Message;
    std::optional<AdInfo> Info = {}; // when there was an ad
};

// The only interface to the ad network. The game calls its functions, and the network reports through its
// streams: on the main thread, and never inside the call.
class IMaxSdkAdapter : public IAdCountryProvider {
public:
    // Extra parameters that the network understands.
    static constexpr const char* BidFloorKey = "floor"; // the least price for a thousand views, as in "7.00"
    static constexpr const char* NoRetriesKey = "disable_auto_retries";

    const Kiln::Subject<bool> OnSdkInitialized;

    const Kiln::Subject<AdUnitNews> OnRewardedAdLoaded;
    const Kiln::Subject<AdUnitFailure> OnRewardedAdLoadFailed;
    const Kiln::Subject<AdUnitNews> OnRewardedAdDisplayed;
    const Kiln::Subject<AdUnitFailure> OnRewardedAdDisplayFailed;
    const Kiln::Subject<AdUnitNews> OnRewardedAdHidden;
    const Kiln::Subject<AdUnitNews> OnRewardedAdReceivedReward;
    const Kiln::Subject<AdUnitNews> OnRewardedAdRevenuePaid;

    const Kiln::Subject<AdUnitNews> OnInterstitialAdLoaded;
    const Kiln::Subject<AdUnitFailure> OnInterstitialAdLoadFailed;
    const Kiln::Subject<AdUnitNews> OnInterstitialAdDisplayed;
    const Kiln::Subject<AdUnitFailure> OnInterstitialAdDisplayFailed;
    const Kiln::Subject<AdUnitNews> OnInterstitialAdHidden;
    const Kiln::Subject<AdUnitNews> OnInterstitialAdRevenuePaid;
    const Kiln::Subject<AdUnitNews> OnInterstitialAdExpiredAdReloaded; // with the new ad

    virtual void InitializeSdk(const std::vector<std::string>& adUnitIds) = 0;
    virtual void SetUserId(const std::string& id) = 0;
    virtual void SetHasUserConsent(bool hasConsent) = 0;
    virtual void SetDoNotSell(bool doNotSell) = 0;
    virtual void SetExtraParameter(const std::string& key, const std::string& value) = 0;

    virtual void LoadRewardedAd(const std::string& adUnitId) = 0;
    virtual void ShowRewardedAd(const std::string& adUnitId, const std::string& placement) = 0;
    virtual bool IsRewardedAdReady(const std::string& adUnitId) const = 0;
    virtual void SetRewardedAdExtraParameter(const std::string& adUnitId, const std::string& key,
                                             const std::string& value) = 0;

    virtual void LoadInterstitialAd(const std::string& adUnitId) = 0;
    virtual void ShowInterstitialAd(const std::string& adUnitId, const std::string& placement) = 0;
    virtual bool IsInterstitialAdReady(const std::string& adUnitId) const = 0;
    virtual void SetInterstitialAdExtraParameter(const std::string& adUnitId, const std::string& key,
                                                 const std::string& value) = 0;

    virtual void ShowMediationDebugger() = 0;
};

} // namespace Quorvel::Tillwick
