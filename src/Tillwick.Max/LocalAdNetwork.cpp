/*
 * Plays the ad network with timers and a card on the screen. A load marks the unit as ready after
 * half a second; a show uses that up and soon puts up the card, whose own events lead to the
 * reports of the reward and the end. Both formats run through the same code, with a Format that
 * holds the streams to report on. Trouble changes the outcome at the points where it is read.
 */
#include "Tillwick.Max/LocalAdNetwork.h"

#include "Tillwick.Ads/IMaxConfig.h"
#include "Tillwick.Ads/LocalAdUnits.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Max/TestAd.h"

namespace Quorvel::Tillwick {

bool LocalAdNetwork::StandsIn() const { return _config.MaxRewardedAdUnitId() == LocalAdUnits::Rewarded; }

void LocalAdNetwork::SetExtraParameter(const std::string& key, const std::string& value) {
    Report("SetExtraParameter", Kiln::Json::Object({{key, value}}));
}

void LocalAdNetwork::InitializeSdk(const std::vector<std::string>&) {
    if (_reports.Failing == Partner::AppLovin) throw Kiln::Error("AppLovin can't be started.");
    if (!StandsIn())
        return Debug::LogWarning("[Ads] This build has no library for the ad units of the settings");
    Later(0.1, [this] { OnSdkInitialized.Publish(true); });
}

void LocalAdNetwork::Load(const std::string& unit, const Format& format) {
    if (!_loading.insert(unit).second) return;
    Later(0.5, [this, unit, &format] {
        // Removed before the report, so a listener may request the next load from there. Trouble
        // is read only now, so a change during the half second counts.
        _loading.erase(unit);
        if (Trouble == AdTrouble::NoLoad || Trouble == AdTrouble::RanOut)
            return format.loadFailed.Publish({unit, 204, "there is no ad"});
        _ready.insert(unit);
        format.loaded.Publish({unit});
    });
}

void LocalAdNetwork::Show(const std::string& unit, const std::string& placement, const Format& format) {
    // Gone at once, even if the display then fails, so a caller that checks readiness right after
    // the call sees it.
    _ready.erase(unit);
    const AdUnitNews ad{unit, AdInfo{.AdUnitId = unit,
                                     .AdFormat = format.name,
                                     .NetworkName = "Local",
                                     .Placement = placement,
                                     .RevenuePrecision = "exact",
                                     .Country = CountryCode()}};
    Later(0.1, [this, ad, &format] {
        if (Trouble == AdTrouble::NoShow)
            format.displayFailed.Publish({ad.AdUnitId, -1, "the ad can't be displayed", ad.Info});
        else
            ShowCard(ad, format);
    });
}

void LocalAdNetwork::ShowCard(const AdUnitNews& ad, const Format& format) {
    auto& object = _instantiator.Instantiate("Windows/TestAd");
    object.SetName("TestAd");
    object.KeepAcrossScenes(); // the scene may change while the ad is shown
    auto& card = *object.Get<TestAd>();
    card.Pays.Set(format.rewarded != nullptr);
    card.MayCloseAtOnce = Trouble == AdTrouble::ClosesEarly;
    const auto trouble = Trouble; // a copy, because it may change while the ad is shown
    // Interstitials have no reward stream, so this does nothing for them.
    const auto pay = [ad, &format] {
        if (format.rewarded) format.rewarded->Publish(ad);
    };
    card.Add(card.Watched.Subscribe([=](bool) {
        if (trouble != AdTrouble::LateReward) pay();
    }));
    card.Add(card.Closed.Subscribe([=, this, &format](bool wasWatched) {
        // With no report of the end, the attempt stays open until the ledger notices the silence.
        if (trouble == AdTrouble::NeverEnds) return;
        Later(0, [ad, &format] { format.hidden.Publish(ad); });
        if (trouble == AdTrouble::LateReward && wasWatched) Later(0.5, pay);
    }));
    // Published directly, because Show has already put this call on a timer. The paid view follows
    // later, so it comes after the display.
    format.displayed.Publish(ad);
    Later(0, [ad, &format] { format.revenuePaid.Publish(ad); });
}

void LocalAdNetwork::Later(double seconds, std::function<void()> answer) {
    _subscriptions.Add(Kiln::MainThread().After(seconds, std::move(answer)));
}

} // namespace Quorvel::Tillwick
