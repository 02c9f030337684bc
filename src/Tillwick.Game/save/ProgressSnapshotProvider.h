#pragma once

#include "Kiln/container/Lifecycle.h"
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

// Follows the record of whichever farm is shown. A snapshot is taken at the moment of the save, before the
// file is written: its reason is that of the save before.
class ProgressSnapshotProvider : public IProgressSnapshotProvider,
                                 public Kiln::IInitializable,
                                 public Kiln::IDisposable {
public:
    ProgressSnapshotProvider(SceneServiceProvider<PlayerData>& player, const SaveLoad& saveLoad)
        : _player(player), _saveLoad(saveLoad) {}

    Kiln::Stream<std::string> SavedSnapshots() const override { return _savedSnapshots; }
    void Initialize() override;
    void Dispose() override;

private:
    SceneServiceProvider<PlayerData>& _player;
    const SaveLoad& _saveLoad;
    Kiln::Subject<std::string> _savedSnapshots;
    Kiln::Subscription _saves;
};

} // namespace Quorvel::Tillwick
