#include "Tillwick.Game/offers/OffersInstaller.h"

#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/Weather.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/offers/BundleOfferMenu.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/chain/ChainOfferInstaller.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/gems/GemOfferInstaller.h"
#include "Tillwick.Game/offers/gems/GemOfferManager.h"
#include "Tillwick.Game/shop/IStoreProducts.h"
#include "Tillwick.Game/ui/ConfirmationResets.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void OffersInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<BundleOfferMenu>().AtStart();
    container.Bind<ScrollButtonResetHelper>();
    container.Bind<PromotionSlot>([](Kiln::Container& farm) {
        return std::make_shared<PromotionSlot>(farm.Get<ChainOfferManager>(), farm.Get<GemOfferManager>());
    });
    container.Bind<OfferSales>();
    container.Install<GemOfferMainInstaller>();
    container.Install<ChainOfferMainInstaller>();
}

} // namespace Quorvel::Tillwick
