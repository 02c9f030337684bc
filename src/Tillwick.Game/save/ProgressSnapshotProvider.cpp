/*
 * Publishes the record as JSON text when the current player's LastSaved changes, from Initialize
 * until Dispose.
 */
#include "Tillwick.Game/save/ProgressSnapshotProvider.h"

namespace Quorvel::Tillwick {

void ProgressSnapshotProvider::Initialize() {
    const auto saves = _player.Whenever().SwitchMap([](PlayerData* player) {
        // Skip drops the first value, so only later changes count as saves.
        return player->LastSaved.Skip(1).Distinct().Map([player](std::int64_t) { return player; });
    });
    _saves = saves.Subscribe([this](const PlayerData* player) {
        _savedSnapshots.Publish(_saveLoad.BaseDataToJSON(*player).Print());
    });
}

void ProgressSnapshotProvider::Dispose() {
    _saves.End();
    _savedSnapshots.Complete();
}

} // namespace Quorvel::Tillwick
