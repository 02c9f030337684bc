/*
 * Binds the No Ads offer in two stages. The first lets the game read No Ads campaigns and ties
 * their type to the popup. The second binds the objects that choose a campaign, open the popup,
 * save and report for one farm.
 */
#include "Tillwick.Game/offers/noads/NoAdsInstaller.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/noads/NoAdsAnalytics.h"
#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferConfig.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferManager.h"
#include "Tillwick.Game/offers/noads/NoAdsPersistence.h"
#include "Tillwick.Game/offers/noads/window/NoAdsAutoShow.h"
#include "Tillwick.Game/offers/noads/window/NoAdsConfirmation.h"
#include "Tillwick.Game/offers/noads/window/NoAdsOfferPresenter.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void NoAdsInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<NoAdsOfferCampaignFactory, ICampaignFactory>();
    // The id here must be the one that the factory, the manager and its LiveCampaignSource use, so
    // all of them take it from FrameworkId.
    container.BindInstance(std::make_shared<CampaignTypeRegistration>(
        CampaignTypeRegistration{NoAdsOfferConfig::FrameworkId, {MenuId::NoAdsOfferPopup}}));
}

void NoAdsMainInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<NoAdsPersistence>();
    container.Bind<NoAdsConfirmation>().AtStart();
    container.Bind<NoAdsOfferManager>().AtStart();
    // The source is made from the manager's own offer, so the manager must be bound in the same
    // container. It follows that offer and needs no update of its own.
    container.Bind<LiveCampaignSource>([](Kiln::Container& farm) {
        return std::make_shared<LiveCampaignSource>(farm.Get<NoAdsOfferManager>().LiveCampaign());
    });
    container.Bind<NoAdsOfferPresenter>().AtStart();
    container.Bind<NoAdsAutoShow>().AtStart();
    // Nothing can call NoAdsAnalytics, which has just a constructor, so it can't wait until
    // somebody asks for it.
    container.Bind<NoAdsAnalytics>().AtStart();
}

} // namespace Quorvel::Tillwick
