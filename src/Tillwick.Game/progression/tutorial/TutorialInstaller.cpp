/*
 * Registers the tutorial's services with a container. The goals, the XP granter and the shop
 * top-up are marked AtStart, while the menu gate is bound without that mark. The installer has no
 * state of its own.
 */
#include "Tillwick.Game/progression/tutorial/TutorialInstaller.h"

#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/tutorial/TutorialMenuGate.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/progression/tutorial/TutorialShopTopUp.h"
#include "Tillwick.Game/progression/tutorial/TutorialXpGranter.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

void TutorialInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<TutorialPlayerGoals>().AtStart();
    container.Bind<TutorialXpGranter>().AtStart();
    container.Bind<TutorialMenuGate>();
    container.Bind<TutorialShopTopUp>().AtStart();
}

} // namespace Quorvel::Tillwick
