#pragma once

#include "Kiln/base/Settings.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/StringCache.h"

#include <memory>

namespace Quorvel::Tillwick {

// Makes the game's settings: the built-in ones, overridden by assets/Settings.json and then by the backend.
class GameSettingsFactory {
public:
    GameSettingsFactory(const Kiln::Settings& accounts, StringCache& cache)
        : _accounts(accounts), _cache(cache) {}

    std::shared_ptr<GameSettings> Create() const;

    // Overrides that can't be read are logged and ignored.
    static GameSettings Customized(const GameSettings& defaults, StringCache& cache);

private:
    const Kiln::Settings& _accounts;
    StringCache& _cache;
};

} // namespace Quorvel::Tillwick
