/*
 * Registers the coupon feature with the container in two steps. The first binds the factory that
 * reads coupon campaigns and registers their campaign type; the second binds what saves, evaluates
 * and shows a coupon on a farm. CouponState is the shared centre: the lifecycle creates and
 * retires coupons through it, the presenter claims through it, and the machine driver and the live
 * campaign source read it.
 */
#include "Tillwick.Game/offers/coupons/CouponInstaller.h"

#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/clock/ServerTimeSyncRetry.h"
#include "Tillwick.Game/offers/coupons/CouponAnalytics.h"
#include "Tillwick.Game/offers/coupons/CouponLifecycle.h"
#include "Tillwick.Game/offers/coupons/CouponOfferMachineDriver.h"
#include "Tillwick.Game/offers/coupons/CouponProgressCodec.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/offers/coupons/CouponWriteGuard.h"
#include "Tillwick.Game/offers/coupons/campaigns/CouponOfferConfig.h"
#include "Tillwick.Game/offers/coupons/campaigns/KestrunCouponCampaigns.h"
#include "Tillwick.Game/offers/coupons/window/CouponPresenter.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void CouponInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<CouponOfferCampaignFactory, ICampaignFactory>();
    // Ties the two coupon menus to the campaign type. The factory, CouponProgress and the codec
    // take their id from the same constant, so that they all mean the same type.
    container.BindInstance(std::make_shared<CampaignTypeRegistration>(CampaignTypeRegistration{
        CouponOfferConfig::FrameworkId, {MenuId::CouponDiscovery, MenuId::CouponActivated}}));
}

void CouponMainInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<CouponProgressCodec, ICampaignProgressCodec>();
    container.Bind<KestrunCouponCampaigns>().AtStart();
    container.Bind<CouponWriteGuard>();
    container.Bind<CouponState>().AtStart();
    container.Bind<CouponOfferMachineDriver>().AtStart();
    container.Bind<CouponLifecycle>().AtStart();
    // Made by a function because the source comes from a method of CouponState. Its stream calls
    // back into that object, so it mustn't be used after the object is gone.
    container.Bind<LiveCampaignSource>([](Kiln::Container& farm) {
        return std::make_shared<LiveCampaignSource>(farm.Get<CouponState>().LiveCampaign());
    });
    container.Bind<CouponAnalytics>();
    container.Bind<CouponPresenter>().AtStart();
}

} // namespace Quorvel::Tillwick
