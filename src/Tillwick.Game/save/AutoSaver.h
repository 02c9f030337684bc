#pragma once

#include "Kiln/container/Container.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/save/ISaveLoad.h"

namespace Quorvel::Tillwick {

class EventState;
class PlayerData;

// Saves every 30 seconds while the farm runs, so that no more than that is ever lost. The save's reason is
// what changed last.
class AutoSaver : public Kiln::IInitializable {
public:
    static constexpr double THROTTLE_TIME = 30; // seconds

    AutoSaver(EventState& location, PlayerData& player, ISaveLoad& saveLoad,
              const Kiln::Named<Kiln::SceneObject, "Root">& root)
        : _location(location), _player(player), _saveLoad(saveLoad), _root(*root) {}

    void Initialize() override;

private:
    template <class T> void Watch(const Kiln::Property<T>& value, const char* change);
    template <class T> void WatchAdditions(const Kiln::Collection<T>& items, const char* change);

    EventState& _location;
    PlayerData& _player;
    ISaveLoad& _saveLoad;
    Kiln::SceneObject& _root;
    std::string _change = "time";
};

} // namespace Quorvel::Tillwick
