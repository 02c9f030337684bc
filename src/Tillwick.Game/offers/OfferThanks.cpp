#include "Tillwick.Game/offers/OfferThanks.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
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
    const auto amount = RewardView::GetRewardAmountText(reward, _game->Player);
    _game->UI->Notifications->MakeNotificationBannerObject(
        _texts->Text("Offer.Thanks." + Kiln::EnumText(reward.Type), {amount}),
        {RewardView::PictureOf(reward)});
    _game->UI->Rewards->FlyFrom(Object().transform.Position(), reward);
}

} // namespace Quorvel::Tillwick
