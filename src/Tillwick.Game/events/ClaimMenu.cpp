#include "Tillwick.Game/events/ClaimMenu.h"

#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"
#include "Tillwick.Game/events/rewards/EventRewardClaimService.h"
#include "Tillwick.Game/events/rewards/EventRewardService.h"
#include "Tillwick.Game/texts/LocalizationServiceFactory.h"

namespace Quorvel::Tillwick {

void ClaimMenu::BindContext(Kiln::Container& container) const {
    const auto& event = *Runner->Config;
    container.BindInstance(Runner);
    container.BindInstance(event);
    container.Bind<LocalizationService, ILocalizationService>([&event](Kiln::Container& services) {
        return services.Get<LocalizationServiceFactory>().Create(event);
    });
    container.Bind<EventRewardService>();
}

} // namespace Quorvel::Tillwick
