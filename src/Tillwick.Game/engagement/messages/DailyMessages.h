/*
 * Reads the game, the calendar and the goals through references, which must outlive it, and does
 * so only when AddTo is called. AddTo splits the work between one helper for the calendar and one
 * for the goals.
 */
#pragma once

#include "Tillwick.Game/engagement/messages/MessageList.h"

namespace Quorvel::Tillwick {

class DailyLoginService;
class GameService;
class PlayerGoals;

// Messages about the calendar's presents, new daily goals and their rainbow.
class DailyMessages : public IMessageSource {
public:
    DailyMessages(const GameService& game, const DailyLoginService& calendar, const PlayerGoals& goals)
        : _game(game), _calendar(calendar), _goals(goals) {}
    void AddTo(MessageList& messages) const override;

private:
    void CreateCalendarNotifications(MessageList& messages) const;
    void CreateGoalNotifications(MessageList& messages) const;

    const GameService& _game;
    const DailyLoginService& _calendar;
    const PlayerGoals& _goals;
};

} // namespace Quorvel::Tillwick
