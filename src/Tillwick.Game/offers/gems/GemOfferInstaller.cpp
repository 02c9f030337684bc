/*
 * Wires gem offers into two containers: one that lasts as long as the game runs, and one for a
 * farm. The first holds the campaign factory, the session state and the link between the framework
 * id and its popup. The second holds what works with the saved records on a farm: the codec, the
 * retention rule, the purchase, the manager, and the presenter and machine driver that follow the
 * manager's active instance.
 */
#include "Tillwick.Game/offers/gems/GemOfferInstaller.h"

#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/gems/GemOfferAnalytics.h"
#include "Tillwick.Game/offers/gems/GemOfferConfig.h"
#include "Tillwick.Game/offers/gems/GemOfferMachineDriver.h"
#include "Tillwick.Game/offers/gems/GemOfferManager.h"
#include "Tillwick.Game/offers/gems/GemOfferPresenter.h"
#include "Tillwick.Game/offers/gems/GemOfferProgressCodec.h"
#include "Tillwick.Game/offers/gems/GemOfferProgressRetention.h"
#include "Tillwick.Game/offers/gems/GemOfferSessionState.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void GemOfferInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<GemOfferCampaignFactory, ICampaignFactory>();
    // Must stay in this container: bound for each farm, the flag would be false again after a
    // reload, and the popup could open by itself a second time.
    container.Bind<GemOfferSessionState>();
    container.BindInstance(std::make_shared<CampaignTypeRegistration>(
        CampaignTypeRegistration{GemOfferIds::FrameworkId, {MenuId::GemOfferPopup}}));
}

void GemOfferMainInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<GemOfferProgressCodec, ICampaignProgressCodec>();
    container.Bind<GemOfferProgressRetention, ICampaignProgressRetention>();
    container.Bind<GemOfferAnalytics>();
    container.Bind<GemOfferPurchase>();
    container.Bind<GemOfferManager, CampaignOffer>().AtStart();
    // Hands on the live campaign of the farm's manager, so that its users depend on
    // LiveCampaignSource and not on GemOfferManager.
    container.Bind<LiveCampaignSource>([](Kiln::Container& farm) {
        return std::make_shared<LiveCampaignSource>(farm.Get<GemOfferManager>().LiveCampaign());
    });
    container.Bind<GemOfferPresenter>().AtStart();
    container.Bind<GemOfferMachineDriver>().AtStart();
}

} // namespace Quorvel::Tillwick
