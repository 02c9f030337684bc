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

// Asks whether the farm may send messages: when the first harvest has to wait for the tractor, and beside the
// thanks for an ad that brought rain. Only who slides a knob all the way gets any, and who has answered isn't
// asked again.
class EnableNotificationsManager : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    EnableNotificationsManager(GameService& game, PopupHost& popups, NotificationService& notifications,
                               const IRewardedAdLauncher& ads, const Prestige& prestige)
        : _game(game), _popups(popups), _notifications(notifications), _ads(ads), _prestige(prestige) {}
    void Initialize() override;

    void SliderMoved(float value);
    // It is about to ask, and in which session it has last done so: nobody wants two questions in a row.
    Kiln::Derived<bool> IsDue{false};
    const Kiln::Property<std::int32_t> SessionOfQuestion{-1};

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
