#pragma once

namespace Quorvel::Tillwick {

// Facts about this start of the game.
class IAppBootState {
public:
    virtual ~IAppBootState() = default;
    // Whether the player is new here: the account was made in this run, or there is no progress yet.
    virtual bool IsFirstLaunch() const = 0;
    // Whether there was progress on this device when the game started.
    virtual bool HasLocalProgress() const = 0;
    // True until the first farm begins to load.
    virtual bool IsInPreloaderStage() const = 0;
};

} // namespace Quorvel::Tillwick
