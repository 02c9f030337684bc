/*
 * Registers the parts of chain offers with the dependency container, in two groups with different
 * lifetimes. The first holds what reads the campaigns and what must outlast a single farm; the
 * second holds the progress, claims, store access and window of the farm being played. Parts of
 * the second group use the first: ChainOfferCreation, for example, works with the process state.
 * Some parts are bound under an interface too, by which code that doesn't know the chain classes
 * can reach them.
 */
#include "Tillwick.Game/offers/chain/ChainOfferInstaller.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"
#include "Tillwick.Game/offers/chain/ChainOfferCreation.h"
#include "Tillwick.Game/offers/chain/ChainOfferGameContext.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/chain/ChainOfferProcessState.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferCampaignFactory.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferSettingsBridge.h"
#include "Tillwick.Game/offers/chain/claims/ChainClaimCoordinator.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgressCodec.h"
#include "Tillwick.Game/offers/chain/window/ChainOfferPresenter.h"
#include "Tillwick.Game/offers/chain/window/ChainWindowAutoOpen.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/IPurchaseErrorUiPresenter.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

namespace Quorvel::Tillwick {

void ChainOfferInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<ChainOfferCampaignFactory, ICampaignFactory>();
    // Ties the campaign type to the popup that shows it. The id must equal the one that
    // ChainOfferCampaignFactory passes to its base class; both are "chainOffer".
    container.BindInstance(std::make_shared<CampaignTypeRegistration>(
        CampaignTypeRegistration{ChainOfferIds::FrameworkId, {MenuId::ChainOfferPopup}}));
    // Bound for the whole game, not per farm, because it remembers failed saves and reported
    // problems. On a farm's container a reload would forget them, and the wait before the next
    // attempt would be lost.
    container.Bind<ChainOfferProcessState>();
}

void ChainOfferMainInstaller::InstallBindings(Kiln::Container& container) const {
    // The offer and its claims have separate state types, so each gets its own provider.
    StatesProvider<ChainOfferStateType>::Install(container);
    StatesProvider<ChainClaimStateType>::Install(container);
    // Bound as a progress codec so that chains can be handled through the interface along with
    // other campaign progress.
    container.Bind<ChainOfferProgressCodec, ICampaignProgressCodec>();
    container.Bind<ChainOfferGameContext>();
    container.Bind<ChainOfferAnalytics>();
    container.Bind<ChainProgressWriter>();
    container.Bind<ChainOfferSettingsBridge>();
    container.Bind<ChainOfferCreation>();
    // The coordinator, the manager, the automatic opening and the presenter are marked AtStart;
    // the helpers they can draw on are not.
    container.Bind<ChainClaimCoordinator>().AtStart();
    container.Bind<ChainOfferManager, CampaignOffer>().AtStart();
    // Built by a function because the source comes from the manager's LiveCampaign() and not from
    // a constructor. It asks the farm's container for the manager, so ChainOfferManager must stay
    // bound under its own type as well as CampaignOffer.
    container.Bind<LiveCampaignSource>([](Kiln::Container& farm) {
        return std::make_shared<LiveCampaignSource>(farm.Get<ChainOfferManager>().LiveCampaign());
    });
    container.Bind<ChainCardViewModelBuilder>();
    container.Bind<ChainWindowAutoOpen>().AtStart();
    // ChainOfferCardView asks for IChainWindowModel, so without this interface the cards would
    // have no model to read their state and blockers from.
    container.Bind<ChainOfferPresenter, IChainWindowModel>().AtStart();
}

} // namespace Quorvel::Tillwick
