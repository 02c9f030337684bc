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

// Messages about what waits for players who stay away for days. No text is used twice; when none is left, no
// more messages come.
class RetentionMessages : public IMessageSource {
public:
    RetentionMessages(const GameService& game, const TimeAway& timeAway, const Prestige& prestige,
                      const HarvestForecast& harvest, const Purchases& shop)
        : _game(game), _timeAway(timeAway), _prestige(prestige), _harvest(harvest), _shop(shop) {}
    void AddTo(MessageList& messages) const override;

private:
    // If the text is chosen at random, it is removed from uniqueItems.
    void CreateRetentionNotification(int day, std::vector<LocalNotificationItem>& uniqueItems,
                                     MessageList& messages) const;
    // The farm's state after the time away.
    struct Forecast {
        BigDouble goldAvailable;
        int numberOfPlotsCanUnlock = 0;
        int numberOfUpgradesPossible = 0;
        BigDouble numberOfSeedsPossible;   // 0 unless a harvest would be worthwhile
        BigDouble productionBonusPossible; // how many times as much the next season would earn
    };
    Forecast ForecastAfter(Kiln::TimeSpan away) const;
    // Returns the arguments for a text of this type, or nothing if the text would be untrue.
    static std::optional<MessageList::Arguments> ArgumentsFor(MessageType type, const Forecast& forecast);

    const GameService& _game;
    const TimeAway& _timeAway;
    const Prestige& _prestige;
    const HarvestForecast& _harvest;
    const Purchases& _shop;
};

} // namespace Quorvel::Tillwick
