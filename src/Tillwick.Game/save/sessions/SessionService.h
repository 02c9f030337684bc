#pragma once

#include "Kiln/container/Container.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.Core/player/IAccountManager.h"

#include <cstdint>
#include <string>

namespace Quorvel::Tillwick {

class GameAnalytics;
class IAppsFlyerAdapter;

// Counts the player's sessions. A new one starts when the player comes back ten minutes or more after the
// last save. Event reports begin their own at each load of a farm, and after half an hour in the background.
class SessionService {
public:
    SessionService(GameAnalytics& analytics, IAppsFlyerAdapter& attribution, IAccountManager& accountManager,
                   BaseData& baseData, ITimeService& timeService,
                   const Kiln::Named<Kiln::SceneObject, "Root">& root);

    void Init();
    static constexpr auto Injection = &SessionService::Init;

    void SessionWillStart();
    void SendNewUserEvents();

    std::int64_t TicksInCurrentSession() const;
    std::int64_t TicksSinceInstall() const;
    std::int64_t TicksSinceLastSave() const;
    std::int64_t TicksPlayedInLifetime() const;

    Kiln::Property<std::string> BeaconSessionId;
    bool Inited = false;

private:
    bool IsNewSession() const;
    void WatchClock();
    void FollowClock();
    void WatchReporterSession();
    void ReportRetention(std::int64_t now, std::int64_t sinceLastSave);

    static constexpr std::int64_t _secsBetweenSessions = 600;

    GameAnalytics& _analytics;
    IAppsFlyerAdapter& _attribution;
    IAccountManager& _accountManager;
    BaseData& _baseData;
    ITimeService& _timeService;
    Kiln::SceneObject& _root;
    Kiln::Subject<bool> _gameReload;
    std::int64_t _clockLead = 0;       // ticks by which the game's clock is ahead of the monotonic one
    std::int64_t _lastSessionEnd = -1; // for event reports, in milliseconds of the device's clock
    std::int64_t _lastSessionStart = -1;
};

} // namespace Quorvel::Tillwick
