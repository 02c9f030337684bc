#pragma once

#include "Kiln/container/Container.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Collection.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/save/ISaveLoad.h"

namespace Quorvel::Tillwick {

class EventState;
class PlayerData;

// Saves while the farm runs: a change is saved at once when the last save is old, and otherwise together with
// all others at the end of 30 seconds. So no more than that is ever lost.
class AutoSaver : public Kiln::IInitializable {
public:
    static constexpr double THROTTLE_TIME = 30; // seconds

    AutoSaver(EventState& location, PlayerData& player, ISaveLoad& saveLoad, ITimeService& timeService,
              const Kiln::Named<Kiln::SceneObject, "Root">& root)
        : _location(location), _player(player), _saveLoad(saveLoad), _timeService(timeService), _root(*root) {
    }

    void Initialize() override;

private:
    template <class T> void Watch(const Kiln::Property<T>& value, const char* change);
    template <class T> void WatchAdditions(const Kiln::Collection<T>& items, const char* change);

    void OnChange(const char* change);
    // Saves what has changed, if anything has, and begins the next 30 seconds.
    void SaveChanges();

    EventState& _location;
    PlayerData& _player;
    ISaveLoad& _saveLoad;
    ITimeService& _timeService;
    Kiln::SceneObject& _root;
    const char* _change = nullptr; // the last one that is not saved yet
    Kiln::Subscription _window;
    Kiln::Subscription _dueSave; // in the next frame
};

} // namespace Quorvel::Tillwick
