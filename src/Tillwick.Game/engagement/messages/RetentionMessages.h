#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/engagement/messages/MessageList.h"

#include <optional>

namespace Quorvel::Tillwick {

class GameService;
class HarvestForecast;
class Prestige;
class Purchases;
class TimeAway;

// Tells who stays away for days what waits by then. No text comes twice; when none is left, there is silence.
class RetentionMessages : public IMessageSource {
public:
    RetentionMessages(const GameService& game, const TimeAway& timeAway, const Prestige& prestige,
                      const HarvestForecast& harvest, const Purchases& shop)
        : _game(game), _timeAway(timeAway), _prestige(prestige), _harvest(harvest), _shop(shop) {}
    void AddTo(MessageList& messages) const override;

private:
    // The text that is used is taken out of the items.
    void CreateRetentionNotification(int day, std::vector<LocalNotificationItem>& uniqueItems,
                                     MessageList& messages) const;
    // The farm as it will be.
    struct Forecast {
        BigDouble goldAvailable;
        int numberOfPlotsCanUnlock = 0;
        int numberOfUpgradesPossible = 0;
        BigDouble numberOfSeedsPossible;   // 0 unless a harvest would pay
        BigDouble productionBonusPossible; // how many times as much everything would pay then
    };
    Forecast ForecastAfter(Kiln::TimeSpan away) const;
    // What a text of the type is to say, or nothing when it would not be true.
    static std::optional<MessageList::Arguments> ArgumentsFor(MessageType type, const Forecast& forecast);

    const GameService& _game;
    const TimeAway& _timeAway;
    const Prestige& _prestige;
    const HarvestForecast& _harvest;
    const Purchases& _shop;
};

} // namespace Quorvel::Tillwick
