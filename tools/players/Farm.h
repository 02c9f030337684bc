#pragma once

#include "Kiln/base/TemporaryFolder.h"
#include "Tillwick.Game/farm/GameService.h"
#include "driver/Hands.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// The shipped game on the phone of a simulated player, over all of its starts. What many taps would do, such
// as buying stacks, the habits ask of the farm's services; popups, offers and payments are really tapped.
class Farm {
public:
    // Starts the game for the first time, and accepts the terms. Another number is another player's luck.
    explicit Farm(int luck);

    std::int64_t UtcTicks() const { return _hands->UtcTicks(); }
    void Play(double seconds) { _hands->WaitLong(seconds); }
    // The game is in the background for that long.
    void Leave(double seconds);
    // Until a message of the game calls the player back, or for a day.
    void LeaveUntilCalled();
    // The phone ends it there, and the player starts it again after that long.
    void LeaveAndStart(double seconds);
    // The player deletes the game with all its files, and installs it again: his farm is on the server.
    void Reinstall();
    // Until a farm is there and the clouds before it are gone.
    void Await();

    Kiln::Container& Services() const { return _hands->Services(); }
    template <class T> T& Get() const { return Services().Get<T>(); }
    GameService& Game() const { return Get<GameService>(); }

    // The name of what lies over the farm, or nothing.
    std::string Popup();
    bool Sees(const std::string& path) { return !_hands->Find(path).empty(); }
    void Tap(const std::string& path);
    // Taps it if it is there, and answers whether it was.
    bool TapIfSeen(const std::string& path);
    void PressBack();
    void Drag(const std::string& path, Kiln::Vector2 distance) { _hands->Drag(path, distance); }
    void Swipe(const std::vector<std::string>& paths) { _hands->Swipe(paths); }
    void WriteSave(const std::string& file) { _hands->WriteSave(file); }

private:
    void Start(std::int64_t utcTicks);

    void AcceptTerms();

    const Kiln::TemporaryFolder _folder;
    const Kiln::TemporaryFolder _server; // its files
    std::optional<Driver::Hands> _hands;
};

} // namespace Quorvel::Tillwick
