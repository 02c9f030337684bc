#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Quorvel.Kestrun/PlayerAttribute.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"

#include <string>

namespace Quorvel {
class BaseData;
}

namespace Quorvel::Tillwick {

class BaseDataConverter;
class ConfigsRunner;
class ILoginManager;
class ISyncManager;
class PlayerData;
class SegmentationAttributes;

// Tells the backend who is playing, and has campaigns chosen anew for a player who has changed.
class PlayerSegmentationTracker : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    // The first login needs the attributes already: they are those of the save that was found at the start.
    PlayerSegmentationTracker(const BaseData& loaded, const ISceneServiceProvider<PlayerData>& players,
                              const ISyncManager& sync, const ILoginManager& login,
                              const BaseDataConverter& converter, SegmentationAttributes& attributes,
                              ConfigsRunner& runner);
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    static Kestrun::PlayerAttributes Capture(const BaseData& player);

private:
    // A farm begins. It needs campaigns, for this player.
    void Begin(const PlayerData& player);
    // No farm shows this player yet, but the campaigns are about to be asked for.
    void TakeRestored(const std::string& save);

    const ISceneServiceProvider<PlayerData>& _players;
    const ISyncManager& _sync;
    const ILoginManager& _login;
    const BaseDataConverter& _converter;
    SegmentationAttributes& _attributes;
    ConfigsRunner& _runner;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
