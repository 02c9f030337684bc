#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameService;
class IRewardedAdLauncher;
class NotificationService;
class PopupHost;
class Prestige;

// Asks whether the farm may send messages: once in a popup of its own, usually when the first harvest has to
// wait for the tractor. The thanks for an ad that brought rain ask, too. Players agree by sliding a knob all
// the way, or by a tap on the slider.
class EnableNotificationsManager : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    EnableNotificationsManager(GameService& game, PopupHost& popups, NotificationService& notifications,
                               const IRewardedAdLauncher& ads, const Prestige& prestige)
        : _game(game), _popups(popups), _notifications(notifications), _ads(ads), _prestige(prestige) {}
    void Initialize() override;

    void SliderMoved(float value);
    // Whether the question is due, and the session in which it was last asked. ReviewPopupManager waits
    // while it is due, and for the rest of that session.
    Kiln::Derived<bool> IsDue{false};
    Kiln::Property<std::int32_t> SessionOfQuestion{-1};

private:
    Kiln::Stream<bool> IsGoodMoment() const;
    bool HarvestNumberGoodForAskingForNotifications() const;
    void ShowEnableNotificationsPopUp();
    void RainAdWatched();

    GameService& _game;
    PopupHost& _popups;
    NotificationService& _notifications;
    const IRewardedAdLauncher& _ads;
    const Prestige& _prestige;
    Kiln::Subscription _rainThanks;
};

} // namespace Quorvel::Tillwick
