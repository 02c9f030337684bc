#pragma once

#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Game/farm/GameService.h"

#include <optional>

namespace Quorvel::Tillwick {

class IWelcomeAdCooldown;
class PopupHost;
class TimeAway;
class UIState;
class Weather;

// Decides what may greet a player who comes back. That is only known when the time away has been counted, as
// it is what has grown meanwhile that the greetings are about.
class SessionStartService : public Kiln::IInitializable {
public:
    SessionStartService(GameService& game, const TimeAway& timeAway, const Weather& weather,
                        const IWelcomeAdCooldown& welcomeCooldown, const IConnectivityService& connectivity,
                        const UIState& uiState, PopupHost& popups);
    void Initialize() override;

    // Told at every decision, also when it is the same again.
    const Kiln::Property<bool> ShowWelcomeBack{false};
    const Kiln::Property<bool> ShowPayday{false};
    const Kiln::Property<bool> CanGiveGachaGift{false};
    // The player must first choose between this farm and that in the cloud.
    const Kiln::Property<bool> ShowCloudSyncConflict{false};

private:
    void Decide();
    bool CheckSessionGoodForPayday() const;
    bool CheckSessionGoodForGachaGift() const;
    bool EvaluateAndLogWelcomeBack() const;
    // Nothing else asks for the player's attention, and the farm is no news to him.
    bool notBlockingGameState() const;
    bool isPaydayTime() const;
    bool hasBeenAwayLongEnoughForWelcomeBack() const;
    bool hasGoldToCollect() const;

    void TiwSessionStarted(std::int64_t previousStart);

    GameService& _game;
    const TimeAway& _timeAway;
    const Weather& _weather;
    const IWelcomeAdCooldown& _welcomeCooldown;
    const IConnectivityService& _connectivity;
    const UIState& _uiState;
    PopupHost& _popups;
    Kiln::Subscription _conflict;
    std::optional<int> _decidedFor; // the session
};

} // namespace Quorvel::Tillwick
