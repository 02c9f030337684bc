#pragma once

namespace Quorvel::Tillwick {

class GachaService;
class GameAnalytics;
class PlayerData;
class SessionService;
class XPromoPlugin;

// Reports each new session with the player's progress, and which links the player follows out of the game.
class SessionReports {
public:
    SessionReports(GameAnalytics& analytics, const SessionService& sessions, const GachaService& gacha,
                   const PlayerData& player, const XPromoPlugin& promotion);
};

} // namespace Quorvel::Tillwick
