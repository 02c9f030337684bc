/*
 * Tries out interstitials and changes the bid floors of two ad units. OnCreated adds the buttons
 * and fills both price inputs from the settings; later input goes back to the settings, and Tell
 * reports whether they took it. RefreshStatus writes the whole status text anew, when the tab is
 * enabled, on request and after an attempt to show an ad.
 */
#include "Tillwick.DebugMenu/pages/MaxAdsDebugTab.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/player/AdPlacement.h"
#include "Tillwick.DebugMenu/DebugMenuManager.h"
#include "Tillwick.DebugMenu/DebugSettings.h"
#include "Tillwick.Game/ads/interstitials/InterstitialDebug.h"
#include "Tillwick.Max/MaxAdUnits.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<MaxAdsDebugTab> listed;

void MaxAdsDebugTab::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MaxAdsDebugTab>(info)
        .Field("Grid", &MaxAdsDebugTab::_grid)
        .Field("Status", &MaxAdsDebugTab::_status)
        .Field("HighFloorCpmInput", &MaxAdsDebugTab::_highFloorCpmInput)
        .Field("InterstitialHighFloorCpmInput", &MaxAdsDebugTab::_interstitialHighFloorCpmInput)
        .Operation("SetHighFloorCpm", &MaxAdsDebugTab::SetHighFloorCpm)
        .Operation("SetInterstitialHighFloorCpm", &MaxAdsDebugTab::SetInterstitialHighFloorCpm);
}

void MaxAdsDebugTab::OnCreated() {
    _grid->AddButton("Show Interstitial", [this] { ShowInterstitial(); });
    _grid->AddButton("Refresh Status", [this] { RefreshStatus(); });
    _grid->AddButton("Debug Ads", [this] {
        _ads->LaunchDebugger();
        return "The test network has no debugger of its own.";
    });
    // Filled without notice, because otherwise the floor that was just read could come back as
    // input and be stored as an override.
    _highFloorCpmInput->SetWithoutNotice(BidFloorOf(_settings->MaxRewardedHighFloorAdUnitId(), *_settings));
    _interstitialHighFloorCpmInput->SetWithoutNotice(
        BidFloorOf(_settings->MaxInterstitialHighFloorAdUnitId(), *_settings));
}

void MaxAdsDebugTab::RefreshStatus() {
    // Before the first attempt there is no outcome, and its line is left out.
    const std::string last = _lastOutcome.empty() ? "" : "Last show: " + _lastOutcome + "\n\n";
    _status->SetText(last + _interstitials->DebugStatus());
}

void MaxAdsDebugTab::ShowInterstitial() {
    // Kept in a member because RefreshStatus replaces the whole text. A later refresh still shows
    // it above the new status.
    _lastOutcome = _interstitials->DebugShowInterstitial(AdPlacement::goalsReward);
    RefreshStatus();
}

static void Tell(const std::string& news) {
    Debug::Log("[Ads] " + news);
    DebugMenuManager::Tell(news);
}

void MaxAdsDebugTab::SetHighFloorCpm(const std::string& input) {
    // The settings are changed first, and the message then reads the floor back from them. So it
    // shows the value in force, and not just what was typed.
    Tell(_settings->SetHighFloorCpm(input)
             ? "Debug high-floor CPM override set to " +
                   BidFloorOf(_settings->MaxRewardedHighFloorAdUnitId(), *_settings) +
                   " — takes effect on next ad load"
             : "Invalid high-floor CPM input: '" + input + "'");
}

void MaxAdsDebugTab::SetInterstitialHighFloorCpm(const std::string& input) {
    // Works like SetHighFloorCpm, but on the override for interstitials, and reads back the floor
    // of that unit.
    Tell(_settings->SetInterstitialHighFloorCpm(input)
             ? "Debug interstitial high-floor CPM override set to " +
                   BidFloorOf(_settings->MaxInterstitialHighFloorAdUnitId(), *_settings) +
                   " — takes effect on next interstitial load"
             : "Invalid interstitial high-floor CPM input: '" + input + "'");
}

} // namespace Quorvel::Tillwick
