#pragma once

#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

class TimeSkipReminderHost;

// Reminds the player of the crop that a skip of time has brought, as soon as the farm is in sight. It is
// saved that a reminder is due, so it also comes after a restart.
class TimeSkipReminderPresenter : public Kiln::IInitializable {
public:
    TimeSkipReminderPresenter(GameService& game, const TimeSkipReminderHost& host)
        : _game(game), _host(host) {}
    void Initialize() override;

    bool IsReminderVisible() const { return _isVisible; }

private:
    void OnPendingChanged(bool pending);
    void Check();
    bool HasMarkedPlot() const;
    void Consume();
    void Show();

    GameService& _game;
    const TimeSkipReminderHost& _host;
    bool _isVisible = false;
    Kiln::Subscription _checkLoop;
    Kiln::Subscription _visibleTimer;
};

} // namespace Quorvel::Tillwick
