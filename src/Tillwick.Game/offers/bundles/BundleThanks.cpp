#include "Tillwick.Game/offers/bundles/BundleThanks.h"

#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

BundleThanks::BundleThanks(const GameService& game, const IAPManager& store, const OfferManager& offers,
                           const Weather& weather, PurchaseThanks& thanks, PopupHost& popups,
                           const ILocalizationService& texts)
    : _game(game), _store(store), _offers(offers), _weather(weather), _thanks(thanks), _popups(popups),
      _texts(texts) {}

void BundleThanks::Initialize() {
    _game.Farm->Add(
        _store.IAPCompleted.Subscribe([this](const auto& purchase) { ThankFor(*purchase.Item); }));
}

void BundleThanks::ThankFor(const IAPItem& item) {
    const auto* offer = _offers.Items.Find(item.BundleId);
    if (!offer || item.IAPType != IAPType::durable) return;
    const auto& bonus = item.Reward.Type == RewardType::multiplyCloud ? _weather.ConstantRainBonus
                                                                      : _weather.ConstantSunBonus;
    _game.UI->Notifications->MakeNotificationBannerObject(
        _texts.Text((*offer)->LocThankYou, {PlayerNumbers::Localized(bonus.Value())}),
        {RewardView::PictureOf(item.Reward)});
    _opening = _popups.OpenExpected(
        {.Name = "BundleThanks", .Open = [this] { _thanks.OpenBundleThanksPopupMenu(); }});
}

} // namespace Quorvel::Tillwick
