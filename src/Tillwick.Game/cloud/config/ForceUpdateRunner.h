#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <optional>
#include <string>

namespace Kiln {
class Settings;
}

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Kestrun {
class IConfigApi;
}

namespace Quorvel::Tillwick {

class GameSettings;
class ILoginManager;
class StringCache;

// Asks the backend for the oldest playable version, and keeps the response for starts without a network.
class ForceUpdateRunner : public Kiln::IInitializable {
public:
    ForceUpdateRunner(Kestrun::IConfigApi& api, const ILoginManager& login, const ITimeService& time,
                      StringCache& cache, const Kiln::Settings& accounts, GameSettings& settings)
        : _api(api), _login(login), _time(time), _cache(cache), _accounts(accounts), _settings(settings) {}

    // The start of the game waits up to this many seconds for the response, because this version may be too
    // old.
    static constexpr int FetchBudget = 20;

    // Asks as soon as the player is logged in, while the game is still starting.
    void Initialize() override;
    // Sets the minimum versions. Without a valid response, those kept from earlier apply.
    Kiln::Task<> ParseAndOverrideConfigs();

private:
    Kiln::Task<> TakeOverrides();
    // Returns the running campaign's JSON text, which may be invalid, or an empty object if there is none.
    std::string FindOverride(const std::vector<Kestrun::EventData>& events) const;
    void KeepVersions(const std::string& document);
    void ApplyKeptVersions();

    Kestrun::IConfigApi& _api;
    const ILoginManager& _login;
    const ITimeService& _time;
    StringCache& _cache;
    const Kiln::Settings& _accounts;
    GameSettings& _settings;
    std::optional<Kiln::Task<Kestrun::EventsResponse>> _answer;
    Kiln::Subscription _logins;
};

} // namespace Quorvel::Tillwick
