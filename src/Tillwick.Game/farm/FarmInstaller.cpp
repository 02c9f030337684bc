#include "Tillwick.Game/farm/FarmInstaller.h"

#include "Tillwick.Game/events/CurrentEventStateFactory.h"
#include "Tillwick.Game/events/EventMultipliers.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/upgrades/BoosterTexts.h"
#include "Tillwick.Game/progression/TechTreeMultipliers.h"
#include "Tillwick.Game/ui/PopupVisibilityRegistry.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

void FarmInstaller::InstallBindings(Kiln::Container& container) const {
    container.BindFactory<EventState, CurrentEventStateFactory>();
    container.Bind<UIState>();
    container.Bind<PopupVisibilityRegistry>().AtStart();
    container.Bind<TechTreeMultipliers>();
    container.Bind<EventMultipliers>();
    container.Bind<Funds>();
    container.Bind<GameService>().AtStart();
    container.Bind<Purchases>();
    container.Bind<TimeAway>();
    container.Bind<FarmTimers>().AtStart();
    container.Bind<Prestige>();
    container.Bind<RewardService>().AtStart();
    container.Bind<BoosterTexts>();
}

} // namespace Quorvel::Tillwick
