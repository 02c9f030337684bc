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

// Decides how a returning player may be greeted. The greetings are about what has grown meanwhile, so the
// time away must be counted first.
class SessionStartService : public Kiln::IInitializable {
public:
    SessionStartService(GameService& game, const TimeAway& timeAway, const Weather& weather,
                        const IWelcomeAdCooldown& welcomeCooldown, const IConnectivityService& connectivity,
                        const UIState& uiState, PopupHost& popups);
    void Initialize() override;

    // These notify their subscribers of every decision, even if the value stays the same.
    Kiln::Property<bool> ShowWelcomeBack{false};
    Kiln::Property<bool> ShowPayday{false};
    Kiln::Property<bool> CanGiveGachaGift{false};
    // Whether the player must first choose between this farm and the one in the cloud.
    Kiln::Property<bool> ShowCloudSyncConflict{false};

private:
    void Decide();
    bool CheckSessionGoodForPayday() const;
    bool CheckSessionGoodForGachaGift() const;
    bool EvaluateAndLogWelcomeBack() const;
    // Whether nothing else needs the player's attention, and the first steps of the tutorial are done.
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
    std::optional<int> _decidedFor; // number of the last session for which Decide has run
};

} // namespace Quorvel::Tillwick
