#pragma once

#include "Kiln/container/Container.h"
#include "Kiln/container/Lifecycle.h"
#include "Kiln/input/Input.h"
#include "Kiln/streams/Collection.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/save/ISaveLoad.h"

namespace Quorvel::Tillwick {

class EventState;
class IRewardedAdLauncher;
class PlayerData;

// Saves what the player gains while the farm runs: at once when the last save is more than 30 seconds old,
// and otherwise all changes of 30 seconds together. So no more than that is ever lost, and a farm where
// nothing happens writes nothing. What an ad has brought is always saved at once: the next one may be hours
// away. The save's reason is the last change; "auto_input" stands for whatever else the player has done, such
// as switch the music off.
class AutoSaver : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    static constexpr double THROTTLE_TIME = 30; // seconds

    AutoSaver(EventState& location, PlayerData& player, ISaveLoad& saveLoad, ITimeService& timeService,
              const Kiln::Input& input, const IRewardedAdLauncher& ads)
        : _location(location), _player(player), _saveLoad(saveLoad), _timeService(timeService), _input(input),
          _ads(ads) {}
    void Initialize() override;
    // A farm that is gone must not be saved over the next.
    void Dispose() override;

private:
    template <class T> void Watch(const Kiln::Property<T>& value, const char* change);
    template <class T> void WatchAdditions(const Kiln::Collection<T>& items, const char* change);
    void OnChange(const char* change);
    void SaveNextFrame();
    // The changes of the next 30 seconds are saved together.
    void BeginWindow();
    void Save();

    EventState& _location;
    PlayerData& _player;
    ISaveLoad& _saveLoad;
    ITimeService& _timeService;
    const Kiln::Input& _input;
    const IRewardedAdLauncher& _ads;
    std::string _change; // the last one that is not saved
    Kiln::Subscriptions _watched;
    Kiln::Subscription _window;
};

} // namespace Quorvel::Tillwick
