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

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<OfferThanks> listed;

void OfferThanks::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<OfferThanks>(info)
        .Field("Coins", &OfferThanks::_coins)
        .Field("Seeds", &OfferThanks::_seeds)
        .Field("Gems", &OfferThanks::_gems)
        .Field("Shoeboxes", &OfferThanks::_shoeboxes)
        .Field("Time", &OfferThanks::_time);
}

void OfferThanks::OnStart() {
    Add(_sales->Delivered.Subscribe([this](const Reward& reward) { ThankFor(reward); }));
}

void OfferThanks::ThankFor(const Reward& reward) {
    const auto amount = RewardView::GetRewardAmountText(reward, _game->Player);
    _game->UI->Notifications->MakeNotificationBannerObject(
        _texts->Text("Offer.Thanks." + Kiln::EnumText(reward.Type), {amount}),
        {RewardView::PictureOf(reward)});
    constexpr int most = 8;
    const auto flight = FlightOf(reward);
    if (flight && flight->Target->IsActive())
        Add(Kiln::Timer(0, 0.1).Take(std::min(reward.IntAmount(), most)).Subscribe([=, this](std::int64_t) {
            flight->SlerpFromHud(Object().transform.Position());
        }));
}

Kiln::Ref<SlerpManager> OfferThanks::FlightOf(const Reward& reward) const {
    switch (reward.Type) {
    case RewardType::addToCoins:
        return _coins;
    case RewardType::addToSeeds:
        return _seeds;
    case RewardType::addToGems:
        return _gems;
    case RewardType::addToShoeboxes:
        return _shoeboxes;
    case RewardType::addToHours:
    case RewardType::addToDays:
        return _time;
    default:
        return {};
    }
}

} // namespace Quorvel::Tillwick
