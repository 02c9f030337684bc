/*
 * Combines the levels of several research nodes into one live yes or no.
 */
#include "Tillwick.Game/progression/TechTreeRunner.h"

#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/progression/TechTreeNodeProgress.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

Kiln::ReadOnlyProperty<bool>
TechTreeRunner::IsAtleastOneNodeActive(const std::vector<std::string>& ids) const {
    std::vector<Kiln::Stream<bool>> active;
    for (const auto& id : ids) {
        const auto* progress = _player.TechTreeNodeProgress.Find(id);
        if (!progress) throw Kiln::KeyError("There is no research node \"" + id + "\".");
        // The config is captured by value, so the mapping does not go back to the player's data
        // when a level changes.
        active.push_back((*progress)->Level.Map(
            [config = (*progress)->Config](std::int32_t level) { return config->IsFullyUpgraded(level); }));
    }
    // The property holds false until the combined stream gives its first value.
    return RXExt::CombineLatestAnyTrue(active).ToProperty(false);
}

} // namespace Quorvel::Tillwick
