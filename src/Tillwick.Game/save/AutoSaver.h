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

// Saves the player's progress every 30 seconds if they have done anything, so a crash costs no more than
// that. Changes of gems, coins and the other values watched here are saved at once if the last save is older
// than 30 seconds, and the reward of an ad always, because the next ad may be hours away. The reason in the
// save names the last of these changes, or is "auto_input" for anything else, such as turning the music off.
class AutoSaver : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    static constexpr double THROTTLE_TIME = 30; // seconds

    AutoSaver(EventState& location, PlayerData& player, ISaveLoad& saveLoad, ITimeService& timeService,
              const Kiln::Input& input, const IRewardedAdLauncher& ads)
        : _location(location), _player(player), _saveLoad(saveLoad), _timeService(timeService), _input(input),
          _ads(ads) {}
    void Initialize() override;
    // Ends the timer: an old farm must not be saved over the next one.
    void Dispose() override;

private:
    template <class T> void Watch(const Kiln::Property<T>& value, const char* change);
    template <class T> void WatchAdditions(const Kiln::Collection<T>& items, const char* change);
    void OnChange(const char* change);
    void SaveNextFrame();
    // Starts the timer that saves new changes every 30 seconds.
    void BeginWindow();
    void Save();

    EventState& _location;
    PlayerData& _player;
    ISaveLoad& _saveLoad;
    ITimeService& _timeService;
    const Kiln::Input& _input;
    const IRewardedAdLauncher& _ads;
    std::string _change; // name of the last unsaved change
    Kiln::Subscriptions _watched;
    Kiln::Subscription _window;
};

} // namespace Quorvel::Tillwick
