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

// Greets a player who comes back, once the screen is free: with what has grown meanwhile, which an ad
// doubles, or with the pay day of the farmers.
class WelcomeBackManager : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);
    WelcomeBackManager(GameService& game, const SessionStartService& sessionStart, IRewardedAdLauncher& ads,
                       IWelcomeAdCooldown& cooldown, const IConnectivityService& connectivity,
                       const DailyDoubles& doubles, PopupHost& popups, const UIState& uiState);
    void Initialize() override;

    // What waits on all plots; it rolls up when it is doubled.
    Kiln::Stream<std::string> GoldEarned() const;
    // An ad doubles it now, or soon. While one can, it isn't collected before.
    Kiln::Stream<bool> DoubleButton() const;
    Kiln::Stream<bool> AdLoading() const;
    Kiln::Stream<bool> CollectButton() const;
    void DoubleButtonClicked();
    void TillwickButtonClicked();

    // What this version has brought. Nobody is told by himself.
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
    const DailyDoubles& _doubles;
    PopupHost& _popups;
    const UIState& _uiState;
    // What an ad has brought, and the shown amount has not reached yet.
    const Kiln::Property<BigDouble> _stillToRoll;
    Kiln::Subscription _greeting;
};

} // namespace Quorvel::Tillwick
