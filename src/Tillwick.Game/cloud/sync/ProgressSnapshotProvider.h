#pragma once

#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/cloud/sync/IProgressSnapshotProvider.h"
#include "Tillwick.Game/save/SaveLoad.h"

namespace Quorvel::Tillwick {

class PlayerData;

// Follows the record of whichever farm is shown, while somebody listens. A snapshot is taken at the moment of
// the save, before the file is written: its reason is that of the save before.
class ProgressSnapshotProvider : public IProgressSnapshotProvider {
public:
    ProgressSnapshotProvider(const ISceneServiceProvider<PlayerData>& player, const SaveLoad& saveLoad);
    Kiln::Stream<std::string> SavedSnapshots() const override { return _savedSnapshots; }

private:
    const Kiln::Stream<std::string> _savedSnapshots;
};

} // namespace Quorvel::Tillwick
