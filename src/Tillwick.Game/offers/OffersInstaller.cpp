#include "Tillwick.Game/offers/OffersInstaller.h"

#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/Weather.h"
#include "Tillwick.Game/offers/BundleOfferMenu.h"
#include "Tillwick.Game/offers/OfferButtons.h"
#include "Tillwick.Game/offers/OfferThanks.h"
#include "Tillwick.Game/offers/PromotionSlot.h"
#include "Tillwick.Game/offers/gems/GemOfferInstaller.h"
#include "Tillwick.Game/shop/IStoreProducts.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void OffersInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<BundleOfferMenu>().AtStart();
    container.Bind<ScrollButtonResetHelper>();
    container.Bind<PromotionSlot>();
    container.Bind<OfferSales>();
    container.Install<GemOfferMainInstaller>();
}

} // namespace Quorvel::Tillwick
