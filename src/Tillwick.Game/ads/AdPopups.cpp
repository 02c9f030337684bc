#include "Tillwick.Game/ads/AdPopups.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>
#include <array>

namespace Quorvel::Tillwick {

static const Kiln::Listed<AdPopups> listed;

// Ads of other places end without a popup.
static bool IsTold(const AdResult& ad) {
    using enum AdPlacement;
    constexpr std::array told{sun, cloud, tractor, welcome, bird, silo, chainOffer};
    return std::ranges::find(told, ad.placement) != told.end();
}

void AdPopups::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<AdPopups>(info)
        .Operation("CloseAdSkippedPopUp", &AdPopups::CloseAdSkippedPopUp)
        .Operation("CloseAdFailedPopUp", &AdPopups::CloseAdFailedPopUp);
}

void AdPopups::Init(const GameService& game, const IAdService& ads, GameAnalytics& analytics) {
    _game = &game;
    _ads = &ads;
    _analytics = &analytics;
}

void AdPopups::OnStart() {
    // Some networks tell only after the end that an ad was watched.
    constexpr double patience = 1;
    Add(_ads->AdClosed()
            .Filter(IsTold)
            .SwitchMap([ads = _ads](const AdResult&) {
                return Kiln::Timer(patience).TakeUntil(ads->AdWatchedAndClosed()).TakeUntil(ads->AdStarted());
            })
            .Subscribe([this](std::int64_t) { ShowAdSkippedPopUp(); }));
    Add(_ads->AdFailed().Filter(IsTold).Subscribe([this](const AdResult&) { ShowAdFailedPopUp(); }));
}

void AdPopups::ShowAdSkippedPopUp() { _game->UI->OlderMenu("adSkipped").SetActive(true); }

void AdPopups::CloseAdSkippedPopUp() { _game->UI->OlderMenu("adSkipped").SetActive(false); }

void AdPopups::ShowAdFailedPopUp() { _game->UI->OlderMenu("adFailed").SetActive(true); }

void AdPopups::CloseAdFailedPopUp() {
    std::map<std::string, std::string> parameters;
    const auto placement = _ads->LastAdPlacement();
    if (placement != AdPlacement::none) parameters["Placement"] = Kiln::EnumText(placement);
    _analytics->TrackEvent("Ad_Failed_Popup", parameters);
    _game->UI->OlderMenu("adFailed").SetActive(false);
}

} // namespace Quorvel::Tillwick
