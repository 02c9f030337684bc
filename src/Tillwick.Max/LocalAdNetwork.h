#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Tillwick.Analytics/local/PartnerReports.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Max/IMaxSdkAdapter.h"

#include <set>

namespace Quorvel::Tillwick {

class IMaxConfig;

// Faults that the test ads can simulate.
enum class AdTrouble {
    None,
    NoLoad,      // no new ad can be loaded
    RanOut,      // loaded ads are gone too
    NoShow,      // the ad can't be displayed
    ClosesEarly, // the player may close it early, without a reward
    LateReward,  // the reward is reported after the ad has closed
    NeverEnds,   // the end of the ad is never reported
};

// The ad network of a build without a real one. It behaves like a real one, but only shows a card that says
// it is a test ad, and what it learns about the player stays on this device. If the settings name the ad
// units of a partner, it never starts, and there are no ads.
class LocalAdNetwork : public IMaxSdkAdapter {
public:
    LocalAdNetwork(const IMaxConfig& config, const GameInstantiator& instantiator, PartnerReports& reports)
        : _config(config), _instantiator(instantiator), _reports(reports) {}

    AdTrouble Trouble = AdTrouble::None; // simulated from now on
    // Whether this network serves the game's ad units.
    bool StandsIn() const;

    std::string CountryCode() const override { return Kiln::ApplicationFacts::Current().Country(); }
    void InitializeSdk(const std::vector<std::string>& adUnitIds) override;
    void SetUserId(const std::string& id) override { Report("SetUserId", id); }
    void SetHasUserConsent(bool hasConsent) override { Report("SetHasUserConsent", hasConsent); }
    void SetDoNotSell(bool doNotSell) override { Report("SetDoNotSell", doNotSell); }
    void SetExtraParameter(const std::string& key, const std::string& value) override;

    void LoadRewardedAd(const std::string& adUnitId) override { Load(adUnitId, _rewarded); }
    void ShowRewardedAd(const std::string& adUnitId, const std::string& placement) override {
        Show(adUnitId, placement, _rewarded);
    }
    bool IsRewardedAdReady(const std::string& adUnitId) const override { return IsReady(adUnitId); }
    void SetRewardedAdExtraParameter(const std::string&, const std::string&, const std::string&) override {}

    void LoadInterstitialAd(const std::string& adUnitId) override { Load(adUnitId, _interstitial); }
    void ShowInterstitialAd(const std::string& adUnitId, const std::string& placement) override {
        Show(adUnitId, placement, _interstitial);
    }
    bool IsInterstitialAdReady(const std::string& adUnitId) const override { return IsReady(adUnitId); }
    void SetInterstitialAdExtraParameter(const std::string&, const std::string&,
                                         const std::string&) override {}

    void ShowMediationDebugger() override {}

private:
    // An ad format, and the streams that report on its ads.
    struct Format {
        const char* name;
        const Kiln::Subject<AdUnitNews>& loaded;
        const Kiln::Subject<AdUnitFailure>& loadFailed;
        const Kiln::Subject<AdUnitNews>& displayed;
        const Kiln::Subject<AdUnitFailure>& displayFailed;
        const Kiln::Subject<AdUnitNews>& revenuePaid;
        const Kiln::Subject<AdUnitNews>& hidden;
        const Kiln::Subject<AdUnitNews>* rewarded;
    };

    void Report(std::string_view call, const Kiln::Json& parameters) {
        _reports.Write("AppLovin", call, parameters);
    }
    bool IsReady(const std::string& unit) const {
        return Trouble != AdTrouble::RanOut && _ready.contains(unit);
    }
    void Load(const std::string& unit, const Format& format);
    void Show(const std::string& unit, const std::string& placement, const Format& format);
    void ShowCard(const AdUnitNews& ad, const Format& format);
    // Sends a report later, because the network never reports inside a call.
    void Later(double seconds, std::function<void()> answer);

    const IMaxConfig& _config;
    const GameInstantiator& _instantiator;
    PartnerReports& _reports;
    const Format _rewarded{"REWARDED",
                           OnRewardedAdLoaded,
                           OnRewardedAdLoadFailed,
                           OnRewardedAdDisplayed,
                           OnRewardedAdDisplayFailed,
                           OnRewardedAdRevenuePaid,
                           OnRewardedAdHidden,
                           &OnRewardedAdReceivedReward};
    const Format _interstitial{"INTER",
                               OnInterstitialAdLoaded,
                               OnInterstitialAdLoadFailed,
                               OnInterstitialAdDisplayed,
                               OnInterstitialAdDisplayFailed,
                               OnInterstitialAdRevenuePaid,
                               OnInterstitialAdHidden,
                               nullptr};
    std::set<std::string> _loading;
    std::set<std::string> _ready;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
