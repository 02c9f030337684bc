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

// Keeps the player's attributes up to date. Has the backend choose campaigns again when they change, and
// after each login during play.
class PlayerSegmentationTracker : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    // Takes the attributes from the save that was read at the start, because the first login already sends
    // them.
    PlayerSegmentationTracker(const BaseData& loaded, const ISceneServiceProvider<PlayerData>& players,
                              const ISyncManager& sync, const ILoginManager& login,
                              const BaseDataConverter& converter, SegmentationAttributes& attributes,
                              ConfigsRunner& runner);
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    static Kestrun::PlayerAttributes Capture(const BaseData& player);

private:
    // Gets the campaigns for this player when a farm is loaded.
    void Begin(const PlayerData& player);
    // Takes the attributes from a restored save, for requests before its farm is loaded.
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
