/*
 * Turns each new save time of the current player's record into the JSON text of that record,
 * through one stream that its subscribers share.
 */
#include "Tillwick.Game/cloud/sync/ProgressSnapshotProvider.h"

#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

// The first value and repeated times yield nothing.
static Kiln::Stream<const PlayerData*> SavesOf(const PlayerData* player) {
    return player->LastSaved.Skip(1).Distinct().Map([player](std::int64_t) { return player; });
}

ProgressSnapshotProvider::ProgressSnapshotProvider(const ISceneServiceProvider<PlayerData>& player,
                                                   const SaveLoad& saveLoad)
    : _savedSnapshots(
          player.Whenever()
              .SwitchMap(SavesOf)
              .Map([&saveLoad](const PlayerData* saved) { return saveLoad.BaseDataToJSON(*saved).Print(); })
              .Share()) {}

} // namespace Quorvel::Tillwick
