#include "Tillwick.Game/config/GameSettingsFactory.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Core/log/Debuggable.h"

namespace Quorvel::Tillwick {

std::shared_ptr<GameSettings> GameSettingsFactory::Create() const {
    return std::make_shared<GameSettings>(Customized(GameSettings(_accounts), _cache));
}

GameSettings GameSettingsFactory::Customized(const GameSettings& defaults, StringCache& cache) {
    constexpr const char* key = "Settings";
    try {
        if (!cache.Exists(key)) return defaults;
        return GameSettings::JSONToSettings(Kiln::Json::ParseSave(cache.Get(key)), defaults);
    } catch (const Kiln::Error&) {
        Debuggable::debug(cache, "The settings' overrides can't be read", std::current_exception());
        return defaults;
    }
}

} // namespace Quorvel::Tillwick
