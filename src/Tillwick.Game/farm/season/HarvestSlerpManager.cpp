/*
 * On each trigger from the harvest manager, an active object passes its current position back to
 * SlerpSeed, as the start of a seed's flight.
 */
#include "Tillwick.Game/farm/season/HarvestSlerpManager.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<HarvestSlerpManager> listed;

void HarvestSlerpManager::OnStart() {
    Add(_game->HarvestManager->SlerpTrigger().Subscribe([this](bool) {
        if (IsActive()) _game->HarvestManager->SlerpSeed(Object().transform.Position());
    }));
}

} // namespace Quorvel::Tillwick
