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

// Learns from the backend how old the game may be. The answer is kept, so that it also counts without a
// network.
class ForceUpdateRunner : public Kiln::IInitializable {
public:
    ForceUpdateRunner(Kestrun::IConfigApi& api, const ILoginManager& login, const ITimeService& time,
                      StringCache& cache, const Kiln::Settings& accounts, GameSettings& settings)
        : _api(api), _login(login), _time(time), _cache(cache), _accounts(accounts), _settings(settings) {}

    // Seconds for which a player who is logged in waits for the backend: it may be that the game must not be
    // played at all.
    static constexpr int FetchBudget = 20;

    // Asks as soon as the player is logged in, while the game is still starting.
    void Initialize() override;
    // Sets the minimum versions. Who isn't logged in by now does with what is known.
    Kiln::Task<> ParseAndOverrideConfigs();

private:
    Kiln::Task<> TakeOverrides();
    // The document of the campaign that runs now; without any it demands nothing. It may be faulty.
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
