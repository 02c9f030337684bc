#pragma once

#include "Tillwick.Core/SceneServiceProvider.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveLoad.h"

#include <string>

namespace Quorvel::Tillwick {

// Tells the cloud's side what the game saves.
class IProgressSnapshotProvider {
public:
    virtual ~IProgressSnapshotProvider() = default;
    // The JSON text of each save.
    virtual Kiln::Stream<std::string> SavedSnapshots() const = 0;
};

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
