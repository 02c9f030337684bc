#pragma once

#include "Tillwick.Analytics/EventParameters.h"

namespace Quorvel::Tillwick {

class GachaBoxManager;
class GachaService;
class GameAnalytics;
class PlayerData;

// Reports how the player's album of cards grows.
class CardReports {
public:
    CardReports(GameAnalytics& analytics, const GachaBoxManager& boxes, const GachaService& gacha,
                const PlayerData& player);

    // Describes how far the album is.
    static EventParameters DescribeAlbum(const GachaService& gacha);
};

} // namespace Quorvel::Tillwick
