#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <string>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel {
class IConnectivityService;
}

namespace Quorvel::Tillwick {

class DailyDoubles;
class GameService;
class IRewardedAdLauncher;
class IWelcomeAdCooldown;
class PopupHost;
class SessionStartService;
class UIState;
struct PopupRequest;

// Greets a player who comes back, as soon as the screen is free: with the coins of the time away, which an ad
// can double, or with the farmers' payday.
class WelcomeBackManager : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    WelcomeBackManager(GameService& game, const SessionStartService& sessionStart, IRewardedAdLauncher& ads,
                       IWelcomeAdCooldown& cooldown, const IConnectivityService& connectivity,
                       DailyDoubles& doubles, PopupHost& popups, const UIState& uiState);
    void Initialize() override;

    // The uncollected coins of all plots. When an ad doubles them, the number counts up.
    Kiln::Stream<std::string> GoldEarned() const;
    // The popup's buttons. Collecting is offered only if no ad can double the coins, now or soon.
    Kiln::Stream<bool> DoubleButton() const;
    Kiln::Stream<bool> AdLoading() const;
    Kiln::Stream<bool> CollectButton() const;
    void DoubleButtonClicked();
    void TillwickButtonClicked();

    // Opens the news about this version. They never open by themselves.
    void ShowNewUpdateInfo();

private:
    void Greet(PopupRequest popup);
    void ShowWelcomePopUp();
    void ShowPaydayPopup();
    void DoubleEarningsAdWatched();
    Kiln::Stream<bool> MayDouble() const;

    GameService& _game;
    const SessionStartService& _sessionStart;
    IRewardedAdLauncher& _ads;
    IWelcomeAdCooldown& _cooldown;
    const IConnectivityService& _connectivity;
    DailyDoubles& _doubles;
    PopupHost& _popups;
    const UIState& _uiState;
    // The part of the doubled coins that the shown number hasn't reached yet.
    Kiln::Property<BigDouble> _stillToRoll;
    Kiln::Subscription _greeting;
};

} // namespace Quorvel::Tillwick
