/*
 * Answers each reward published on OfferSales::Delivered with a flight to the HUD and, unless its
 * time must wait, a banner. Deliver doesn't publish by itself, so nothing appears here until its
 * caller does.
 */
#include "Tillwick.Game/offers/OfferThanks.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/farm/timeskip/TimeSkipService.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"
#include "Tillwick.Game/ui/hud/RewardFlight.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<OfferThanks> listed;

void OfferThanks::OnStart() {
    Add(_sales->Delivered.Subscribe([this](const Reward& reward) { ThankFor(reward); }));
}

void OfferThanks::ThankFor(const Reward& reward) {
    // This comes before the check for waiting, so a reward whose banner is left out is still
    // passed on to the flight.
    _game->UI->Rewards->FlyFrom(Object().transform.Position(), reward);
    if (MustWait(reward)) return;
    const auto amount = RewardView::GetRewardAmountText(reward, _game->Player);
    // The key is built from the reward's type: addToHours needs the text
    // "Offer.Thanks.addToHours". A new type of reward needs its own text.
    _game->UI->Notifications->MakeNotificationBannerObject(
        _texts->Text("Offer.Thanks." + Kiln::EnumText(reward.Type), {amount}),
        {RewardView::PictureOf(reward)});
}

bool OfferThanks::MustWait(const Reward& reward) const {
    using enum RewardType;
    const bool isGrowingTime =
        reward.Type == addToHours || reward.Type == addToDays || reward.Type == addToTime;
    // The count belongs to the latest time skip, so the reward must be applied before it is
    // published, with no other skip in between. With 3 plots affected the banner appears, with 0
    // it doesn't.
    return isGrowingTime && _timeSkip->LastApplyAffectedPlotCount == 0;
}

} // namespace Quorvel::Tillwick
