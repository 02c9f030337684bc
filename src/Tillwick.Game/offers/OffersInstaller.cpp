/*
 * Registers the services behind a farm's offers in its container, partly by itself and partly
 * through the installers for each kind of offer. The services find each other through their
 * constructors. Some of what they take, such as GameService and RewardService for OfferSales,
 * isn't bound by this method itself, so the container must get it elsewhere.
 */
#include "Tillwick.Game/offers/OffersInstaller.h"

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/bundles/BundleOfferMenu.h"
#include "Tillwick.Game/offers/bundles/BundleThanks.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/offers/bundles/PlotFiveOffer.h"
#include "Tillwick.Game/offers/chain/ChainOfferInstaller.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/coupons/CouponInstaller.h"
#include "Tillwick.Game/offers/gems/GemOfferInstaller.h"
#include "Tillwick.Game/offers/gems/GemOfferManager.h"
#include "Tillwick.Game/offers/noads/NoAdsInstaller.h"
#include "Tillwick.Game/offers/segments/MonetizationDataRecorder.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/IStoreProducts.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"
#include "Tillwick.Game/ui/parts/ConfirmationResets.h"

namespace Quorvel::Tillwick {

void OffersInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<MonetizationDataRecorder>().AtStart();
    container.Bind<SegmentationService>();
    // Its constructor takes the SegmentationService and parses the whole table of offers, so it is
    // worth keeping rather than making anew for each question.
    container.Bind<BundleChoice>();
    container.Bind<OfferManager>().AtStart();
    container.Install<NoAdsMainInstaller>();
    container.Install<CouponMainInstaller>();
    container.Bind<BundleOfferMenu>().AtStart();
    container.Bind<PlotFiveOffer>().AtStart();
    container.Bind<BundleThanks>().AtStart();
    // GemsOfferButton and ResetConfirmationOnScrollAndEnable both ask for this helper. They must
    // get the same one, or a scroll wouldn't reach the buttons.
    container.Bind<ScrollButtonResetHelper>();
    // The constructor takes two references of the same type, IPromotedOffer, which don't say which
    // offer is which. This function names them, the chain first. Swapping them would still
    // compile, but would give each offer the other's place. Both managers are looked up only when
    // the function runs.
    container.Bind<PromotionSlot>([](Kiln::Container& farm) {
        return std::make_shared<PromotionSlot>(farm.Get<ChainOfferManager>(), farm.Get<GemOfferManager>());
    });
    // The subject Delivered is a member of this object, so OfferThanks only hears of rewards from
    // callers that share its instance.
    container.Bind<OfferSales>();
    container.Install<GemOfferMainInstaller>();
    container.Install<ChainOfferMainInstaller>();
}

} // namespace Quorvel::Tillwick
