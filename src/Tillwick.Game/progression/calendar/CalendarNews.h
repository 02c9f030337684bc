#pragma once

#include "Kiln/container/Lifecycle.h"

#include <string>

namespace Quorvel::Tillwick {

class DailyLoginService;
class GameService;
class ILocalizationService;
struct DailyRewardNotificationData;

// Shows a banner for each reward of the calendar. Its purchases may arrive while the calendar is closed.
class CalendarNews : public Kiln::IInitializable {
public:
    CalendarNews(GameService& game, const DailyLoginService& calendar, const ILocalizationService& texts)
        : _game(game), _calendar(calendar), _texts(texts) {}
    void Initialize() override;

private:
    void VisualizeReward(const DailyRewardNotificationData& claimed) const;
    std::string TextOf(const DailyRewardNotificationData& claimed) const;

    GameService& _game;
    const DailyLoginService& _calendar;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
