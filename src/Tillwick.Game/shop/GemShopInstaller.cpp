/*
 * Binds the gem shop's manager, the daily gifts' services and RudolfManager in the container, all
 * of them marked AtStart.
 */
#include "Tillwick.Game/shop/GemShopInstaller.h"

#include "Tillwick.Game/config/ILocalizationService.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/SessionStartService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/timeskip/TimeSkipService.h"
#include "Tillwick.Game/shop/DailyShoeboxService.h"
#include "Tillwick.Game/shop/GachaBoxManager.h"
#include "Tillwick.Game/shop/GachaService.h"
#include "Tillwick.Game/shop/GemShopManager.h"
#include "Tillwick.Game/shop/GemSubscriptionService.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"
#include "Tillwick.Game/shop/RudolfManager.h"
#include "Tillwick.Game/shop/ShoeboxAnalytics.h"

namespace Quorvel::Tillwick {

void GemShopInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<GemShopManager>().AtStart();
    // Bound under the class and its interface, so that code which only waits for the free
    // shoeboxes can depend on IDailyShoeboxService alone. The gem subscription below follows the
    // same pattern.
    container.Bind<DailyShoeboxService, IDailyShoeboxService>().AtStart();
    container.Bind<GemSubscriptionService, IGemSubscriptionService>().AtStart();
    container.Bind<RudolfManager>().AtStart();
}

} // namespace Quorvel::Tillwick
