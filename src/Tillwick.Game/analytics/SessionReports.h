#pragma once

namespace Quorvel::Tillwick {

class GachaService;
class GameAnalytics;
class PlayerData;
class SessionService;
class XPromoPlugin;

// Reports when players come back, how far they were, and where the game leads them out.
class SessionReports {
public:
    SessionReports(GameAnalytics& analytics, const SessionService& sessions, const GachaService& gacha,
                   const PlayerData& player, const XPromoPlugin& promotion);
};

} // namespace Quorvel::Tillwick
