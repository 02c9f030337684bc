/*
 * Registers the services of the gem shop with the container. The includes supply the full types of
 * what their constructors take, such as Prestige and GachaService for GemShopManager.
 */
#include "Tillwick.Game/shop/gems/GemShopInstaller.h"

#include "Tillwick.Game/cards/gifts/RudolfManager.h"
#include "Tillwick.Game/cards/shoeboxes/DailyShoeboxService.h"
#include "Tillwick.Game/cards/shoeboxes/GachaBoxManager.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAnalytics.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/SessionStartService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/timeskip/TimeSkipService.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/shop/gems/GemSubscriptionService.h"
#include "Tillwick.Game/shop/page/MainShopData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void GemShopInstaller::InstallBindings(Kiln::Container& container) const {
    // Bound under its own type, by which the shop rows ask for it.
    container.Bind<GemShopManager>().AtStart();
    container.Bind<DailyShoeboxService, IDailyShoeboxService>().AtStart();
    // Needed under both types: DailyGemsMenuItem asks for the class itself, because
    // SecondsUntilNextClaim and Claim aren't overrides from the interface, while other users can
    // depend on the interface alone.
    container.Bind<GemSubscriptionService, IGemSubscriptionService>().AtStart();
    container.Bind<RudolfManager>().AtStart();
}

} // namespace Quorvel::Tillwick
