#pragma once

namespace Quorvel::Tillwick {

class GameAnalytics;
class GameService;
class Prestige;

// Reports what happens on the farm: its plots, its harvests and its money.
class FarmReports {
public:
    FarmReports(GameAnalytics& analytics, const GameService& game, const Prestige& prestige);
};

} // namespace Quorvel::Tillwick
