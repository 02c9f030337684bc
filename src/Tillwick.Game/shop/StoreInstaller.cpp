/*
 * Binds the services for purchases and for the shop's page in the container. Those with an
 * interface are bound under it as well, so that code can depend on the narrower type;
 * IStoreProducts, for instance, offers only whether the store's data has arrived.
 */
#include "Tillwick.Game/shop/StoreInstaller.h"

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/RewardedLoadPolicy.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"
#include "Tillwick.Game/shop/page/MainShopData.h"
#include "Tillwick.Game/shop/page/NewUpgrades.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/PurchaseErrorDialogs.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/ISystemDialog.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void StoreInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<PurchaseErrorDialogs, IPurchaseErrorUiPresenter>();
    container.Bind<NoAdsEntitlement, INoAdsEntitlement>().AtStart();
    container.Bind<IAPManager, IStoreProducts>().AtStart();
    // Needs AtStart because its work hangs on Initialize, which subscribes to completed purchases.
    // If it were first made when some offer asked for it, purchases completed before then would
    // get no thanks.
    container.Bind<PurchaseThanks>().AtStart();
    // This binding and the next carry no AtStart, unlike the three services above that have to do
    // with purchases.
    container.Bind<MainShopData, IMainShopData>();
    container.Bind<NewUpgrades>();
}

} // namespace Quorvel::Tillwick
