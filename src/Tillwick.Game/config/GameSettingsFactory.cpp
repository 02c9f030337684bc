/*
 * Starts from the settings built with the accounts and passes them through two JSON texts in turn,
 * so the later text builds on the result of the earlier one.
 */
#include "Tillwick.Game/config/GameSettingsFactory.h"

#include "Kiln/base/Log.h"

namespace Quorvel::Tillwick {

std::shared_ptr<GameSettings> GameSettingsFactory::Create() const {
    return std::make_shared<GameSettings>(Customized(GameSettings(_accounts), _cache));
}

GameSettings GameSettingsFactory::Customized(const GameSettings& defaults, StringCache& cache) {
    constexpr const char* key = "Settings";
    GameSettings settings = defaults;
    // Assigns only once the text is parsed and converted, so one that throws leaves the settings
    // as they were.
    const auto override = [&](const std::string& text) {
        settings = GameSettings::JSONToSettings(Kiln::Json::ParseSave(text), settings);
    };
    Kiln::RunSafely("reading Settings.json", [&] {
        if (StringCache::HasDefault(key)) override(cache.GetDefault(key));
    });
    // With no stored text, Get falls back to the shipped one, which is then applied a second time.
    Kiln::RunSafely("reading the backend's settings", [&] {
        if (cache.Exists(key)) override(cache.Get(key));
    });
    return settings;
}

} // namespace Quorvel::Tillwick
