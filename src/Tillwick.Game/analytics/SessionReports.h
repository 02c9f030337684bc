#pragma once

namespace Quorvel::Tillwick {

class GachaService;
class GameAnalytics;
class PlayerData;
class SessionService;

// Reports when players come back, and how far they were.
class SessionReports {
public:
    SessionReports(GameAnalytics& analytics, const SessionService& sessions, const GachaService& gacha,
                   const PlayerData& player);
};

} // namespace Quorvel::Tillwick
