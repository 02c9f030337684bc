#pragma once

#include "Kiln/base/TemporaryFolder.h"
#include "Tillwick.Game/farm/GameService.h"
#include "driver/Hands.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// The shipped game on the phone of a simulated player, through all restarts. Habits call the farm's services
// for what would take many taps, such as buying stacks. Popups, offers and payments are really tapped.
class Farm {
public:
    // Starts the game for the first time and accepts the terms. Luck is the seed of the random numbers.
    explicit Farm(int luck);

    std::int64_t UtcTicks() const { return _hands->UtcTicks(); }
    void Play(double seconds) { _hands->WaitLong(seconds); }
    // Leaves the game in the background for this long.
    void Leave(double seconds);
    // The same until the game's first message, or for a day if there is none.
    void LeaveUntilCalled();
    // Ends the game, and starts it again after this long.
    void LeaveAndStart(double seconds);
    // Deletes the game with all its files and installs it again. The farm comes back from the server.
    void Reinstall();
    // Waits until the farm is loaded and visible.
    void Await();

    Kiln::Container& Services() const { return _hands->Services(); }
    template <class T> T& Get() const { return Services().Get<T>(); }
    GameService& Game() const { return Get<GameService>(); }

    // The name of the popup or menu over the farm, or nothing.
    std::string Popup();
    bool Sees(const std::string& path) { return !_hands->Find(path).empty(); }
    void Tap(const std::string& path);
    // Taps the object if it is visible. Returns whether it was.
    bool TapIfSeen(const std::string& path);
    void PressBack();
    void Drag(const std::string& path, Kiln::Vector2 distance) { _hands->Drag(path, distance); }
    void Swipe(const std::vector<std::string>& paths) { _hands->Swipe(paths); }
    void WriteSave(const std::string& file) { _hands->WriteSave(file); }

private:
    void Start(std::int64_t utcTicks);

    void AcceptTerms();

    const Kiln::TemporaryFolder _folder;
    const Kiln::TemporaryFolder _server; // the server's files
    std::optional<Driver::Hands> _hands;
};

} // namespace Quorvel::Tillwick
