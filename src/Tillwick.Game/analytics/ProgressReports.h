#pragma once

namespace Quorvel::Tillwick {

class Bird;
class DailyLoginService;
class GameAnalytics;
class GameService;
class IAppsFlyerAdapter;
class PlayerGoals;
class TechTreeRunner;

// Reports how players get on: what they learn, reach and collect.
class ProgressReports {
public:
    ProgressReports(GameAnalytics& analytics, IAppsFlyerAdapter& attribution, const GameService& game,
                    const PlayerGoals& goals, const DailyLoginService& calendar, const Bird& bird,
                    const TechTreeRunner& research);
};

} // namespace Quorvel::Tillwick
