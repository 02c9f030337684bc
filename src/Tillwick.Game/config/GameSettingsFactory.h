#pragma once

#include "Kiln/base/Settings.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/StringCache.h"

#include <memory>

namespace Quorvel::Tillwick {

// Makes the game's settings: the built-in ones with what the backend has overridden.
class GameSettingsFactory {
public:
    GameSettingsFactory(const Kiln::Settings& accounts, StringCache& cache)
        : _accounts(accounts), _cache(cache) {}

    std::shared_ptr<GameSettings> Create() const;

    // The defaults alone when there are no overrides, or none that can be read.
    static GameSettings Customized(const GameSettings& defaults, StringCache& cache);

private:
    const Kiln::Settings& _accounts;
    StringCache& _cache;
};

} // namespace Quorvel::Tillwick
