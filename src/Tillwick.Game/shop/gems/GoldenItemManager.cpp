/*
 * Applies a skin for each golden thing the player owns, at the start and on each later unlock.
 */
#include "Tillwick.Game/shop/gems/GoldenItemManager.h"

#include "Kiln/motion/Skins.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<GoldenItemManager> listed;

void GoldenItemManager::OnStart() {
    const auto& golden = _player->UnlockedGoldenItemIDs;
    // Added reports only new ids, so those already saved are applied here.
    for (const auto& id : golden)
        Get<Kiln::Skins>()->SetSkin(id);
    Add(golden.Added().Subscribe([this](const auto& id) { Get<Kiln::Skins>()->SetSkin(id); }));
}

} // namespace Quorvel::Tillwick
