/*
 * Registers the tutorial's services, which ProgressionInstaller asks for at the main location
 * only.
 */
#include "Tillwick.Game/progression/TutorialInstaller.h"

#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/TutorialMenuGate.h"
#include "Tillwick.Game/progression/TutorialPlayerGoals.h"
#include "Tillwick.Game/progression/TutorialShopTopUp.h"
#include "Tillwick.Game/progression/TutorialXpGranter.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

void TutorialInstaller::InstallBindings(Kiln::Container& container) const {
    container.Bind<TutorialPlayerGoals>().AtStart();
    container.Bind<TutorialXpGranter>().AtStart();
    // The only one here without AtStart, so this line does not ask for it to be started with the
    // game.
    container.Bind<TutorialMenuGate>();
    container.Bind<TutorialShopTopUp>().AtStart();
}

} // namespace Quorvel::Tillwick
