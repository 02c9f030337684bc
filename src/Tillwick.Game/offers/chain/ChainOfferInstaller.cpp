#include "Tillwick.Game/offers/chain/ChainOfferInstaller.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/chain/ChainClaim.h"
#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"
#include "Tillwick.Game/offers/chain/ChainOfferConfig.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/chain/ChainOfferPresenter.h"
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void ChainOfferInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<ChainOfferCampaignFactory, ICampaignFactory>();
    container.BindInstance(std::make_shared<CampaignTypeRegistration>(
        CampaignTypeRegistration{ChainOfferConfig::FrameworkId, {MenuId::ChainOfferPopup}}));
}

void ChainOfferMainInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<ChainOfferProgressCodec, ICampaignProgressCodec>();
    container.Bind<ChainOfferAnalytics>();
    container.Bind<ChainOfferManager, CampaignOffer, IChainWindowModel>().AtStart();
    container.Bind<LiveCampaignSource>([](Kiln::Container& farm) {
        return std::make_shared<LiveCampaignSource>(farm.Get<ChainOfferManager>().LiveCampaign());
    });
    container.Bind<ChainClaim, IChainClaim>().AtStart();
    container.Bind<ChainOfferPresenter>().AtStart();
}

} // namespace Quorvel::Tillwick
