#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameService;
class IRewardedAdLauncher;
class NotificationService;
class PopupHost;

// Asks whether the farm may send messages: with the fourth bed, and beside the thanks for an ad that brought
// rain. Only who slides a knob all the way gets any.
class EnableNotificationsManager : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    EnableNotificationsManager(GameService& game, PopupHost& popups, NotificationService& notifications,
                               const IRewardedAdLauncher& ads)
        : _game(game), _popups(popups), _notifications(notifications), _ads(ads) {}
    void Initialize() override;

    void SliderMoved(float value);
    // On this visit to the farm. Nobody wants two questions in a row.
    bool HasAsked() const { return _hasAsked; }

private:
    bool HarvestNumberGoodForAskingForNotifications() const;
    void ShowEnableNotificationsPopUp();
    void RainAdWatched();

    GameService& _game;
    PopupHost& _popups;
    NotificationService& _notifications;
    const IRewardedAdLauncher& _ads;
    Kiln::Subscription _rainThanks;
    bool _hasAsked = false;
};

} // namespace Quorvel::Tillwick
