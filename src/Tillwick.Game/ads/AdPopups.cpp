/*
 * Listens to the ad service and opens an overlay when an ad is skipped or fails, if its placement
 * is on the list in HasPopup. A failure is shown without delay, but a closed ad first waits for a
 * late report that it was watched. Describe registers the two Close functions as named operations,
 * while the Show functions are called from the subscriptions in OnStart.
 */
#include "Tillwick.Game/ads/AdPopups.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>
#include <array>

namespace Quorvel::Tillwick {

static const Kiln::Listed<AdPopups> listed;

// Whether a popup tells the player when an ad at this placement fails or is skipped.
static bool HasPopup(const AdResult& ad) {
    using enum AdPlacement;
    constexpr std::array placements{sun, cloud, tractor, welcome, bird, silo, chainOffer};
    return std::ranges::find(placements, ad.placement) != placements.end();
}

void AdPopups::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<AdPopups>(info)
        .Operation("CloseAdSkippedPopUp", &AdPopups::CloseAdSkippedPopUp)
        .Operation("CloseAdFailedPopUp", &AdPopups::CloseAdFailedPopUp);
}

void AdPopups::OnStart() {
    // Some networks report an ad as watched only after it has closed.
    constexpr double patience = 1;
    Add(_ads->AdClosed()
            .Filter(HasPopup)
            .SwitchMap([&ads = *_ads](const AdResult&) {
                // If the watched report comes 0.4 s after closing, the timer ends silently; if
                // nothing comes within 1 s, the popup follows. A newly started ad also ends the
                // wait, so the popup does not cover it.
                return Kiln::Timer(patience).TakeUntil(ads.AdWatchedAndClosed()).TakeUntil(ads.AdStarted());
            })
            .Subscribe([this](std::int64_t) { ShowAdSkippedPopUp(); }));
    Add(_ads->AdFailed().Filter(HasPopup).Subscribe([this](const AdResult&) { ShowAdFailedPopUp(); }));
}

void AdPopups::Show(const char* popup) {
    // The callback keeps the bare pointer, so popup must outlive it; the callers pass string
    // literals.
    _waiting = _popups->OpenExpected(
        {.Name = popup, .Open = [this, popup] { _game->UI->Overlay(popup).SetActive(true); }});
}

void AdPopups::ShowAdSkippedPopUp() { Show("adSkipped"); }

void AdPopups::CloseAdSkippedPopUp() { _game->UI->Overlay("adSkipped").SetActive(false); }

void AdPopups::ShowAdFailedPopUp() { Show("adFailed"); }

void AdPopups::CloseAdFailedPopUp() {
    EventParameters parameters;
    const auto placement = _ads->LastAdPlacement();
    if (placement != AdPlacement::none) parameters.emplace_back("Placement", placement);
    _analytics->TrackEvent("Ad_Failed_Popup", parameters);
    _game->UI->Overlay("adFailed").SetActive(false);
}

} // namespace Quorvel::Tillwick
